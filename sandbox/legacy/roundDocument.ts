/*
 * Assembles the reply that shows one module to a learner: its settings, the state and results of
 * the attempt, the activities, the prerequisite, the challenge and a short list of best players.
 * The data comes from the play and the attempt that the caller passes in, and each optional
 * section has a helper that returns undefined when it doesn't apply. The caller must make its
 * changes to the attempt first, because the document shows the attempt as it is at the time of the
 * call.
 */
import { type LegacyValue, legacyDocument } from '../kit/legacyDocument';
import { dateText } from '../kit/serviceDates';
import { type Attempt, attemptsAt, everyAttemptAt, type Play, secondsLeft } from '../world/attempts';
import { duelOf, outcomeOf } from '../world/challenges';
import { competitorsIn, ranked } from '../world/environmentRanking';
import { findPerson } from '../world/people';
import { isUnlocked } from '../world/playing';
import { scoringIn } from '../world/results';
import { findRound, follows, openingOf } from '../world/rounds';
import { starsOf } from '../world/scoring';
import { isEnabled } from '../world/settings';
import { activityElements } from './roundActivities';

/**
 * Limits the number of entries, not the positions. If four players share the first position, three
 * of them are sent.
 */
const BEST_PLAYERS = 3;

function statusOf({ instance, person, round, now }: Play, attempt: Attempt | undefined): string {
  // The end of the attempt is tested before the opening, so a finished module stays 'done' after
  // it has closed. An unfinished attempt in a module that isn't open gives 'not_done', the same as
  // having no attempt.
  if (attempt?.ended_at) return 'done';
  const isOpen = openingOf(instance, round, person.user_id, now) === 'open';
  return attempt && isOpen ? 'current' : 'not_done';
}

function prerequisiteOf({ instance, round, person }: Play): LegacyValue {
  // Both are needed: the setting must be in force for the round, and the round must name a
  // prerequisite.
  if (!follows(round, 'enable_prerequisite_between_modules') || !round.prerequisite) return undefined;
  const { name } = findRound(instance, round.prerequisite).round;
  // `isDone` asks whether this round is unlocked for the person. It is the same test that
  // roundDocument uses for `isBlocked`, so the two can't contradict each other.
  return { name, isDone: isUnlocked(instance, round, person.user_id) };
}

function challengeOf({ instance, round, person }: Play): LegacyValue {
  // The status is worked out for the person of the play, so the two sides of one duel can get
  // different values. The order of USER is fixed: the challenger comes first, whoever asks.
  const duel = duelOf(instance, round, person.user_id);
  if (!duel) return undefined;
  const userOf = (typeID: string, userId: number) => {
    const { name, thumb } = findPerson(instance, userId);
    return { typeID, id: userId, name, avatar: thumb };
  };
  return {
    status: outcomeOf(instance, duel, person.user_id),
    bonusValue: round.challenge.points,
    USER: [userOf('challenger', duel.challenger_id), userOf('challenged', duel.challenged_id)],
  };
}

function bestPlayersOf({ instance, environment, round }: Play): LegacyValue {
  if (!isEnabled(environment.settings, 'show_top_round_ranking')) return undefined;
  // No update time is passed here, unlike in the list of people in rankings.ts.
  const pointsAt = scoringIn(instance, environment);
  const scores = competitorsIn(instance, environment).map((player) => ({
    player,
    score: pointsAt(round, player.user_id, everyAttemptAt(instance, round, player.user_id)),
  }));
  // Players without points are removed before the ranking, so the list can be shorter than the
  // limit. If nobody has scored, USER is an empty list, which differs from the undefined section
  // sent when the setting is off.
  const best = ranked(scores.filter(({ score }) => score > 0)).slice(0, BEST_PLAYERS);
  return {
    USER: best.map(({ player: { name, thumb: avatar }, score, position }) => ({
      position,
      name,
      score,
      avatar,
    })),
  };
}

/**
 * Response with a module, the learner's attempt and newly reached achievements. Closed modules show no
 * activities.
 */
export function roundDocument(play: Play, attempt: Attempt | undefined, ACHIEVEMENTS?: LegacyValue) {
  const { instance, environment, round, person, now } = play;
  // `attemptNumber` is found by object identity in this list, so the caller must pass the stored
  // attempt and not a copy, which would give 0. The second of three tries shows number 2 and 3
  // attempts.
  const tries = attemptsAt(instance, round, person.user_id);
  // There are three cases for ACTIVITY. With an attempt, its activities are sent with the answers.
  // A module that is still locked sends them without answers. An unlocked module without an
  // attempt sends none.
  const isBlocked = !isUnlocked(instance, round, person.user_id);
  // Without an attempt the result fields get fixed values: false, 0 or an empty text. The
  // attempt's `score` goes out as `percentage`, and its `points` go out as `totalScoreBonus`, so
  // the two are easy to mix up.
  return legacyDocument({
    ROUND: {
      roundId: round.round_id,
      attemptID: attempt?.attempt_id,
      trackId: round.track_id,
      name: round.name,
      description: round.description,
      status: statusOf(play, attempt),
      approved: attempt?.is_approved ?? false,
      waiting: attempt?.status_id === 'aguardando_correcao',
      allowNavigation: round.allow_navigation,
      showScore: round.display_mission_score,
      showScorePanel: round.show_score_panel,
      showFeedback: round.show_feedback,
      showAttempts: follows(round, 'allow_multiple_tries'),
      attemptNumber: attempt ? tries.indexOf(attempt) + 1 : 0,
      maxAttempts: round.attempts.length,
      attempts: tries.length,
      showStopwatch: follows(round, 'show_stopwatch'),
      limitTime: round.limit_time,
      timeLeft: secondsLeft(round, attempt, now),
      equalizeMissionTimeWithRoundEndDate: round.equalize_mission_time_with_round_end_date ? '1' : '0',
      startDate: round.start_date,
      endDate: round.end_date,
      percentage: attempt?.score ?? 0,
      totalScoreBonus: attempt?.points ?? 0,
      stars: attempt ? starsOf(round, attempt) : 0,
      numDoneActivities: attempt?.answers.length ?? 0,
      isCertificateEnabled: round.enable_round_certificate,
      certificateViewRule: round.certificate_view_rule,
      completionDate: attempt?.ended_at ? dateText(attempt.ended_at) : '',
      enableLinkedinButton: round.enable_linkedin_button,
      allowMyAnswer: round.allow_correction,
      allowFeedback: round.allow_answer_key,
      hasChallenge: round.challenge.status,
      isChallengeRequired: round.challenge.is_challenge_required,
      bonusValue: round.challenge.points,
      backgroundImage: String(environment.record.activity_player_background_url ?? ''),
      tobrelUniversityRound: round.is_finished_outside,
      PREREQUISITE: prerequisiteOf(play),
      ACTIVITY: attempt || isBlocked ? activityElements(play, attempt) : undefined,
    },
    CHALLENGE: challengeOf(play),
    TOPROUNDRANKING: bestPlayersOf(play),
    ACHIEVEMENTS,
  });
}
