import { type Call, Created, type Family } from '../kit/family';
import { newRound } from '../world/newTrack';
import { findRound, type Round } from '../world/rounds';
import { findTrack } from '../world/tracks';
import { nextId } from '../world/world';

/** Some screens know whether a module is shown by another name. */
function recordIn({ body }: Call): Partial<Round> {
  const { is_visible, ...record } = body<Partial<Round> & { is_visible?: boolean }>();
  return is_visible === undefined ? record : { visible: is_visible, ...record };
}

function create(call: Call) {
  const { track_id = 0, name = '', ...record } = recordIn(call);
  const { rounds } = findTrack(call.instance, String(track_id));
  const round = newRound(
    { ...record, round_id: nextId(call.world), track_id: Number(track_id), name },
    call.clock.now(),
  );
  rounds.push(round);
  return new Created({ round_id: round.round_id });
}

/** What is placed in a module is saved by itself. */
function change(call: Call) {
  const { round } = findRound(call.instance, call.param('roundId'));
  const { round_id, track_id, activities, link, goal } = round;
  return Object.assign(round, recordIn(call), { round_id, track_id, activities, link, goal });
}

/** Modules as their editors save them. */
export const roundRecords: Family = {
  editors: {
    'round/edit': {
      'POST /api/:customerId/rounds/notRecurrents': create,
      'PUT /api/:customerId/rounds/notRecurrents/:roundId': change,
    },
  },
};
