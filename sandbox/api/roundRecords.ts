/*
 * Creates, reads, changes, copies and removes modules, including those that are only links to
 * another place. `recordIn` and `linkIn` translate what forms send into stored fields, and the
 * readers translate back. The kind of a module isn't sent as a field: the address chooses it, and
 * `change` stores the marks that go with it. Changes are written into the stored object itself, so
 * values from before must be read first. Activities are never taken from a change request.
 */
import { changeBy, creationBy } from '../kit/authors';
import { type Call, Created, type Family } from '../kit/family';
import { idsIn, listOf } from '../kit/lists';
import { nothingFound } from '../kit/refusal';
import { messageRulesSent } from '../world/colleagueMessages';
import { newRound } from '../world/newTrack';
import { regradeLateTries } from '../world/reprocessing';
import { findRound, kindOf, noteShown, type Round, type RoundKind, type RoundLink } from '../world/rounds';
import { copyRound, findTrack, removeRounds } from '../world/tracks';
import { nextId } from '../world/world';

interface SentRound extends Partial<Round> {
  is_visible?: boolean;
  /** Name under which editors receive `enable_reprocessing_late_attempts`. Ignored when they send it back. */
  reprocessing_late_attempts?: boolean;
}

/** Some forms send `is_visible` in place of `visible`. */
function recordIn({ body }: Call): Partial<Round> {
  // Taking `reprocessing_late_attempts` out here keeps it from being stored next to the field that
  // it mirrors.
  const { is_visible, reprocessing_late_attempts, ...record } = body<SentRound>();
  // If a form sends both names, `visible` wins because it is spread later: `is_visible` false with
  // `visible` true gives true.
  return is_visible === undefined ? record : { visible: is_visible, ...record };
}

function create(call: Call) {
  const { track_id = 0, name = '', ...record } = recordIn(call);
  const { rounds } = findTrack(call.instance, String(track_id));
  // The sent record comes first, so the new id and the author fields override values of the same
  // name in the body.
  const own = {
    ...record,
    round_id: nextId(call.world),
    track_id: Number(track_id),
    name,
    ...creationBy(call),
    ...noteShown(undefined, record, call.clock.now()),
  };
  const round = newRound(own, call.clock.now());
  rounds.push(round);
  return new Created({ round_id: round.round_id });
}

const named = ({ instance, param }: Call) => findRound(instance, param('roundId')).round;

/** Sends a module if it is of the given kind, otherwise an empty object. */
const record = (kind: RoundKind) => (call: Call) => {
  const round = named(call);
  // `activities`, `link` and `goal` are picked out only to leave them out of the answer.
  const { activities, link, goal, enable_reprocessing_late_attempts, ...rest } = round as Round & {
    enable_reprocessing_late_attempts?: boolean;
  };
  // The address states the kind, so a module of another kind is answered as empty and not as an
  // error.
  if (kindOf(round) !== kind) return {};
  // A module without the setting counts as true; only a stored false is sent as false.
  return { result: { ...rest, reprocessing_late_attempts: enable_reprocessing_late_attempts ?? true } };
};

/** Changes a module and turns it into the given kind. Separate requests save the module's activities. */
const change = (kind: Exclude<RoundKind, 'link'>) => (call: Call) => {
  const round = named(call);
  // Links have their own requests, and this one must not turn them into ordinary modules.
  if (round.link) throw nothingFound();
  // These values are saved before the write below and put back by it, so a body can't change the
  // id, the track, the activities or the goal. The target of 100 applies if the module had no
  // goal.
  const { round_id, track_id, activities, goal = { target: 100 } } = round;
  const sent = recordIn(call);
  // Compares the module as stored with the module as it will be, so it has to run before
  // `Object.assign` changes `round`.
  const shown = noteShown(round, { ...round, ...sent }, call.clock.now());
  // Later sources win, which is why the fixed fields come last. A module with a goal of 50 that is
  // saved as 'feedbacks' loses the goal and gets that `kind`. Saved as 'recurrents' afterwards, it
  // loses the `kind` and starts again with a target of 100.
  return Object.assign(round, sent, changeBy(call), messageRulesSent(kind, { ...round }, sent), {
    round_id,
    track_id,
    ...shown,
    activities,
    goal: kind === 'recurrents' ? goal : undefined,
    kind: kind === 'feedbacks' || kind === 'acknowledgements' ? kind : undefined,
  });
};

interface LinkRecord extends RoundLink {
  name: string;
  track_id: number;
  status: boolean;
  visible: boolean;
  order: number;
  background: string;
}

const linkIn = ({ body }: Call) => {
  const { name, track_id, status, visible, order, background, ...link } = body<LinkRecord>();
  const { type, competition_url_id, track_url_id, round_url_id } = link;
  // Only these four fields are stored as the link, so additional fields in the body are dropped.
  // The background of the form is stored as `thumbnail`.
  const target = { type, competition_url_id, track_url_id, round_url_id };
  return { name, track_id: Number(track_id), status, visible, order, thumbnail: background, link: target };
};

function createLink(call: Call) {
  const own = { ...linkIn(call), round_id: nextId(call.world) };
  findTrack(call.instance, String(own.track_id)).rounds.push(newRound(own, call.clock.now()));
  return new Created({ round_id: own.round_id });
}

function duplicate({ world, instance, clock, query }: Call) {
  // Modules and tracks are looked up before the first copy, so a lookup that throws leaves no
  // partial result. Two modules and three tracks make six copies.
  const rounds = idsIn(query, 'roundIds').map((id) => findRound(instance, id).round);
  const tracks = idsIn(query, 'trackIds').map((id) => findTrack(instance, id));
  for (const track of tracks) for (const round of rounds) copyRound(world, round, track, clock.now());
  return new Created({});
}

/** Grades late attempts again after the module's end has moved. */
function gradeLateOnes(call: Call) {
  // Looks the module up first, so that an id without a module fails before grading starts.
  const { round_id } = named(call);
  const ground = { world: call.world, instance: call.instance, now: call.clock.now() };
  regradeLateTries(ground, round_id);
}

/**
 * Requests that save a module as one of the named kind. People who may edit activities can send them, too,
 * because saving an activity can change the kind of its module.
 */
const changes = {
  'PUT /api/:customerId/rounds/notRecurrents/:roundId': change('notRecurrents'),
  'PUT /api/:customerId/rounds/recurrents/:roundId': change('recurrents'),
  'PUT /api/:customerId/rounds/feedbacks/:roundId': change('feedbacks'),
  'PUT /api/:customerId/rounds/acknowledgements/:roundId': change('acknowledgements'),
};

export const roundRecords: Family = {
  people: {
    'GET /api/:customerId/rounds/notRecurrents/:roundId': record('notRecurrents'),
    'GET /api/:customerId/rounds/feedbacks/:roundId': record('feedbacks'),
  },

  administrators: {
    'GET /api/:customerId/rounds/recurrents/:roundId': record('recurrents'),
    'GET /api/:customerId/rounds/acknowledgements/:roundId': record('acknowledgements'),
    'GET /api/:customerId/roundsLink/:roundId': (call) => {
      const round = named(call);
      // Reverses `linkIn`: `thumbnail` goes out as `background`, and the fields of the link are
      // laid flat beside the others.
      const { round_id, track_id, name, status, visible, order, thumbnail, link } = round;
      if (!link) return {};
      return {
        result: { id: round_id, track_id, name, status, visible, order, background: thumbnail, ...link },
      };
    },
    'GET /api/:customerId/rounds/:roundId/roundTracks': ({ instance, param }) => {
      // A module belongs to one track, so the list has exactly one row.
      const { environment, track } = findRound(instance, param('roundId'));
      const { track_id, order, description, type_id, status, competition_id } = track.record;
      return listOf([
        {
          track_id,
          competition_id,
          track_order: order,
          track_name: description,
          track_type_id: type_id,
          track_status: status,
          competition_name: environment.record.name,
        },
      ]);
    },
  },

  editors: {
    'activity/edit': changes,
    'round/all': {
      'POST /api/:customerId/rounds/notRecurrents': create,
      ...changes,
      'PUT /api/:customerId/rounds/notRecurrents/:roundId/order/:order': (call) => {
        named(call).order = Number(call.param('order'));
      },
      'DELETE /api/:customerId/rounds': ({ instance, query }) =>
        removeRounds(instance, idsIn(query, 'roundIds')),
      'POST /api/:customerId/rounds/duplicate': duplicate,
      'GET /api/:customerId/rounds/reprocessingLateAttempts/:roundId': gradeLateOnes,

      'POST /api/:customerId/roundsLink': createLink,
      'PUT /api/:customerId/roundsLink/update/:roundId': (call) => {
        const round = named(call);
        // The mirror image of the check in `change`: ordinary modules can't become links.
        if (!round.link) throw nothingFound();
        // `track_id` is split off and not written, so an update can't move the link to another
        // track.
        const { track_id, ...change } = linkIn(call);
        Object.assign(round, change);
      },
      'DELETE /api/:customerId/roundsLink/delete': ({ instance, query }) =>
        removeRounds(instance, idsIn(query, 'roundLinkIds')),
    },
  },
};
