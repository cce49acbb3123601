/*
 * Builds the entry of one round in a track's list, as a given learner sees it at a given time. The
 * general fields are set first. Then either the learner's progress at an ordinary round or the
 * progress at a link's target is spread over them, so later fields replace earlier ones of the
 * same name. Both branches share a helper for approval, points and stars. rankings.ts reads the
 * status and flags of these entries, so a change to their text values affects the rankings too.
 */
import { differenceInDays } from 'date-fns';
import type { LegacyValue } from '../kit/legacyDocument';
import { dateText } from '../kit/serviceDates';
import { type Attempt, attemptsAt, everyAttemptAt, latestAttempt } from '../world/attempts';
import type { Instance } from '../world/instance';
import { isClosedTo, scoresLateAnswers } from '../world/lateAnswers';
import { activitiesOf } from '../world/randomPicks';
import { renewalOf } from '../world/renewals';
import { isDone, progressIn, roundsTaken, roundsToDo, scoringIn } from '../world/results';
import {
  exemptionAt,
  findRound,
  follows,
  isSpared,
  openingOf,
  type Round,
  type RoundLink,
  type RoundPlace,
  timeOf,
} from '../world/rounds';
import { starsOf } from '../world/scoring';
import { findEnvironment } from '../world/standings';
import { findTrack } from '../world/tracks';

/** Person whose progress is sent, and the time to which it applies. */
export interface Learner {
  instance: Instance;
  userId: number;
  now: Date;
}

/**
 * Leaves out the track, so ordinaryRound can pass an environment and a round without looking up a
 * track.
 */
type Place = Omit<RoundPlace, 'track'>;
type Opening = ReturnType<typeof openingOf>;

function stateOf(opening: Opening, attempt: Attempt | undefined): string {
  // The opening outranks the attempt: an unfinished attempt in a round that is over gives
  // 'not_done', not 'current'. 'null' is a text and not the value, and rankings.ts compares with
  // exactly this text.
  if (opening === 'exempted') return 'null';
  if (opening === 'waiting') return 'waiting';
  if (opening === 'over') return 'not_done';
  return attempt ? 'current' : 'not_started';
}

/** Clients expect "0" in place of "false" for this flag only. */
const approvedFlag = (isApproved: boolean | undefined) => (isApproved ? 'true' : '0');

/** The learner's points at a module, and the result of the last attempt. */
const outcomeOf = ({ instance, userId }: Learner, { environment, round }: Place, attempt?: Attempt) => ({
  approved: approvedFlag(attempt?.is_approved || isSpared(instance, round, userId)),
  waiting: attempt?.status_id === 'aguardando_correcao',
  isStudentLate: attempt?.status_id === 'realizado_fora_prazo',
  showScore: attempt !== undefined && round.display_mission_score,
  score: scoringIn(instance, environment)(round, userId, everyAttemptAt(instance, round, userId)),
  stars: attempt ? starsOf(round, attempt) : 0,
  completionDate: attempt?.ended_at ? dateText(attempt.ended_at) : '',
});

function ordinaryRound(learner: Learner, round: Round): LegacyValue {
  const { instance, userId, now } = learner;
  // The learner carries no environment, so it is looked up through the round's id.
  const { environment } = findRound(instance, round.round_id);
  const attempt = latestAttempt(instance, round, userId);
  const opening = openingOf(instance, round, userId, now);
  const exemption = exemptionAt(instance, round, userId, now);
  const time = timeOf(instance, round, userId, now);
  // The renewal's dates replace the round's own only because trackRound spreads this result after
  // its `startDate` and `endDate`. Without a renewal the spread adds nothing.
  const renewal = renewalOf(instance, round.track_id, userId);
  const isClosed = isClosedTo(instance, { environment, round }, userId, now);
  // Being done is tested before the opening, so a finished round stays 'done' when it is over.
  // With `scores[0]` at 70 and 8 activities, 5.6 is rounded up to 6 correct answers. `startsIn`
  // and `expiresIn` count full days and stop at 0: a start in 36 hours gives 1, a past one 0.
  // `attempts` skips those that were never started. A closed round stays clickable if the latest
  // attempt has ended.
  return {
    attemptId: attempt?.attempt_id ?? 0,
    status: isDone(instance, round, userId) ? 'done' : stateOf(opening, attempt),
    ...outcomeOf(learner, { environment, round }, attempt),
    canStudentScore: opening !== 'over' || scoresLateAnswers(instance, environment),
    lastAttemptStatus: attempt?.status_id,
    idRoundExemption: exemption?.round_exemption_id,
    startDateRoundExemption: exemption?.start_date,
    endDateRoundExemption: exemption?.end_date,
    maxScore: round.points,
    showStars: round.show_stars,
    bonus: round.total_bonus_when_approved,
    minCorrectAnswers: Math.ceil((round.scores[0] / 100) * activitiesOf(round, attempt).length),
    startsIn: time ? Math.max(0, differenceInDays(time.start, now)) : 0,
    expiresIn: time ? Math.max(0, differenceInDays(time.end, now)) : 0,
    attempts: attemptsAt(instance, round, userId).filter(({ started_at }) => started_at).length,
    goals: round.goal?.target,
    hasChallenge: round.challenge.status,
    showChallengeScreen: round.challenge.status,
    showStopwatch: follows(round, 'show_stopwatch'),
    limitTime: round.limit_time,
    allowClick: !isClosed || Boolean(attempt?.ended_at),
    // A renewal opens a completed track again. Its dates then apply to all modules of the track.
    ...(renewal && { startDate: dateText(renewal.opened_at), endDate: dateText(renewal.due_at) }),
    allowReview: round.allow_review_after_finishing_mission,
  };
}

/** Name of a link's target, and the learner's progress there in percent. */
function targetOf({ instance, userId }: Learner, link: RoundLink) {
  // The environment is looked up for all link types, so a link to a track or round needs its
  // competition id as well.
  const environment = findEnvironment(instance, link.competition_url_id);
  if (link.type === 'competition') {
    // A competition counts the rounds that this person takes, whereas a track below counts the
    // rounds that roundsToDo selects without regard to the person.
    const progress = progressIn(instance, roundsTaken(environment, userId), userId);
    return { name: environment.record.name, progress };
  }
  const track = findTrack(instance, String(link.track_url_id));
  if (link.type === 'track') {
    const rounds = roundsToDo(instance, track);
    return { name: track.record.description, progress: progressIn(instance, rounds, userId) };
  }
  const place = findRound(instance, link.round_url_id ?? 0);
  const { round } = place;
  const attempt = latestAttempt(instance, round, userId);
  // A finished round counts in full. Otherwise the share of answered activities is used: 3 of 8 is
  // 0.375 and shows as 38. A round without activities divides by 1 and gives 0.
  const done = isDone(instance, round, userId)
    ? 1
    : (attempt?.answers.length ?? 0) / (activitiesOf(round, attempt).length || 1);
  // Only this case returns a place and an attempt. linkRound uses the place to decide whether
  // there are results to show.
  return { name: round.name, progress: Math.round(done * 100), place, attempt };
}

function linkRound(learner: Learner, link: RoundLink): LegacyValue {
  const { name, progress, place, attempt } = targetOf(learner, link);
  // The local name hides the imported isDone within this function. A link is either 'done' at
  // exactly 100 or 'current', and the opening times of the target play no part. For a target
  // round, approval comes from its attempt. For a track or competition, it follows from the
  // progress.
  const isDone = progress === 100;
  return {
    attemptId: attempt?.attempt_id ?? 0,
    status: isDone ? 'done' : 'current',
    ...(place ? outcomeOf(learner, place, attempt) : { approved: approvedFlag(isDone), showScore: false }),
    typeRound: 'link',
    targetTypeLink: link.type,
    targetName: name,
    linkProgress: progress,
    idCompetitionUrl: link.competition_url_id,
    idTrackUrl: link.track_url_id,
    idRoundUrl: link.round_url_id,
    allowClick: true,
    allowReview: true,
  };
}

/** A module in the list of its track. Clients accept these field names in either letter case. */
export const trackRound = (learner: Learner, round: Round): LegacyValue => ({
  roundId: round.round_id,
  name: round.name,
  description: round.description,
  subject: round.subject,
  startDate: round.start_date,
  endDate: round.end_date,
  thumbnailRound: round.thumbnail || 'rodada_thumbnail_0',
  ...((round.link ? linkRound(learner, round.link) : ordinaryRound(learner, round)) as object),
});
