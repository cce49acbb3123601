/*
 * Turns a proposed track into a flat list of steps: store the track, correct its name, ask for an
 * introduction if it is the first, then four steps for each module. Two tracks with two modules
 * each give 11 + 10 = 21 steps. Nothing is sent while the list is built. Each step reads the ids
 * it needs from `made` when it runs, so a module's steps have to follow those of its track.
 */
import { endOfNewModule, serviceDateTime } from '~/core/time/dates';
import { allTracks, postOrPutTrackAsync, type TrackRecord } from '~/core/tracks/trackRecords';
import { NEW_ROUND, NEW_TRACK } from '../environments/newEnvironment';
import { postOrPutRoundNotRecurrentAsync } from '../rounds/roundRecords';
import { loadAllRounds } from '../rounds/rounds';
import { findQueued, type ProposedTrack, QUEUE_ENTITIES, type QueueLanguage, sendToQueue } from './assistant';
import { type CreationStep, environmentIn, type StepContext, traceOfStep } from './creationStep';
import { recordSteps } from './recordSteps';

/** Fields of every message to the AI assistant. */
const addressed = ({ customerId, competitionId }: StepContext, language: QueueLanguage) => ({
  customer_id: customerId,
  language,
  competition: { id: competitionId },
});

/** Creates a module, then asks the AI assistant for its picture and an activity. */
function roundSteps(name: string, track: number, order: number, language: QueueLanguage): CreationStep[] {
  // The second module of the first track gets `0.1`. Positions identify the steps because names
  // can repeat, and can change between attempts.
  const place = `${track}.${order}`;
  const trackIdIn = ({ made }: StepContext) => (made[`track ${track}`] as TrackRecord).track_id;
  const roundIn = ({ made }: StepContext) => made[`round ${place}`] as { round_id: number };
  // Built anew at each call, so the dates are those of the moment of sending, not of the moment
  // when the steps were listed.
  const recordOf = (context: StepContext) => ({
    ...NEW_ROUND,
    customerId: context.customerId,
    track_id: trackIdIn(context),
    order,
    name,
    subject: name,
    start_date: serviceDateTime(Date.now()),
    end_date: endOfNewModule(),
  });
  const orderPicture = (context: StepContext) =>
    sendToQueue({
      ...addressed(context, language),
      entity: QUEUE_ENTITIES.round,
      context: name,
      round: { ...recordOf(context), ...roundIn(context) },
      track: { id: trackIdIn(context) },
    });
  // `findQueued` compares counts for the whole environment: with 3 open tasks before and 4
  // afterwards, the request counts as accepted; with 3 again, it is sent once more. A task that
  // another step added in between would be mistaken for this one, so steps must not run side by
  // side.
  const orderActivity = (context: StepContext) =>
    sendToQueue(
      {
        ...addressed(context, language),
        entity: QUEUE_ENTITIES.activity,
        activity: { id: 0, name },
        round: { id: roundIn(context).round_id },
        user_id: context.userId,
      },
      // After a lost response, look for the activity before another attempt, which could create a second one.
      // `orderPicture` needs no such check, because a second request for a module's picture does no harm.
      traceOfStep(context, `activity ${place}`, findQueued(context.competitionId)),
    );
  // The dot at the end of `siblings` matters: `round 1` would also match `round 10.0`, a module of
  // another track. The last two steps read the finished module from `made`, so they come after its
  // creation.
  return [
    ...recordSteps({
      name: `round ${place}`,
      stage: 'modules',
      subject: name,
      siblings: `round ${track}.`,
      id: 'round_id',
      // Limited to this track, because the ids that tell old modules from the new one come from
      // this track alone.
      list: (context) =>
        loadAllRounds(context.customerId, { trackId: trackIdIn(context), status: 'all' }).options(),
      nameField: 'name',
      // `known` is empty for a new module and holds `round_id` for a correction, which sends the
      // whole record again. It comes last so that no default replaces the id.
      save: (context, known, notices) =>
        postOrPutRoundNotRecurrentAsync({ ...recordOf(context), ...known }, notices),
    }),
    { name: `picture ${place}`, stage: 'modules', subject: name, run: orderPicture },
    { name: `activity ${place}`, stage: 'modules', subject: name, run: orderActivity },
  ];
}

/**
 * Creates a track with its modules. The AI assistant creates content for every module, but among the tracks
 * only for the first.
 */
export function trackSteps(
  { name, rounds }: ProposedTrack,
  order: number,
  language: QueueLanguage,
): CreationStep[] {
  const ownName = `track ${order}`;
  // `description` has to hold the name, because a track whose response was lost is looked up by
  // that field.
  const recordOf = ({ made, customerId, competitionId, userId }: StepContext) => ({
    ...NEW_TRACK,
    title: name,
    description: name,
    environment_name: environmentIn(made)?.name,
    order,
    is_main: order === 0,
    customerId,
    competition_id: competitionId,
    createdby: String(userId),
  });
  const introduce = (context: StepContext) =>
    sendToQueue({
      ...addressed(context, language),
      entity: QUEUE_ENTITIES.track,
      context: name,
      track: { ...recordOf(context), ...(context.made[ownName] as TrackRecord) },
    });
  // `siblings` matches all tracks created so far, in keeping with `allTracks`, which is asked for
  // the whole environment. The steps named `name of track 0` and so on don't match, and their
  // results contain no id to collect.
  return [
    ...recordSteps({
      name: ownName,
      stage: 'tracks',
      subject: name,
      siblings: 'track ',
      id: 'track_id',
      list: ({ customerId, competitionId }) => allTracks(customerId, competitionId),
      nameField: 'description',
      save: (context, known, notices) => postOrPutTrackAsync({ ...recordOf(context), ...known }, notices),
    }),
    ...(order === 0
      ? [{ name: 'introduction', stage: 'tracks', subject: name, run: introduce } as const]
      : []),
    ...rounds.flatMap((round, place) => roundSteps(round.name, order, place, language)),
  ];
}
