import { lookup } from '../kit/lookup';
import { nothingFound } from '../kit/refusal';
import { readDateText } from '../kit/serviceDates';
import type { AcknowledgementCriteria, FeedbackCriteria } from './colleagueMessages';
import type { Environment } from './environments';
import type { Instance } from './instance';
import { renewalOf } from './renewals';
import type { Track } from './tracks';

/** A module of a track. Dates have the form "dd/MM/yyyy HH:mm". */
export interface Round {
  round_id: number;
  track_id: number;
  name: string;
  subject: string;
  description: string;
  order: number;
  start_date: string;
  end_date: string;
  status: boolean;
  visible: boolean;
  /** Address of the picture on the module's card; empty for none. */
  thumbnail: string;

  points: number;
  /** Whether learners must reach `scores[0]` to pass. */
  show_stars: boolean;
  /** Percentages for one, two and three stars. Learners pass with the first. */
  scores: [number, number, number];
  allow_partial_score: boolean;
  allow_points_after_disapproval: boolean;
  enable_total_bonus_when_approved?: boolean;
  total_bonus_when_approved: number;
  enable_coin_bonus?: boolean;
  /** Number as text; may be empty. */
  number_of_coins: string;

  allow_navigation: boolean;
  allow_review_after_finishing_mission: boolean;
  enable_prerequisite_between_modules?: boolean;
  /** Id of the module that learners must finish first. */
  prerequisite: string | null;
  /** Seconds; 0 for no limit. */
  limit_time: number;
  show_stopwatch?: boolean;
  equalize_mission_time_with_round_end_date: boolean;
  allow_multiple_tries?: boolean;
  attempts: AttemptRule[];

  display_mission_score: boolean;
  show_score_panel: boolean;
  show_feedback: boolean;
  display_score_ranking_type: string;
  /**
   * Finished learners see the right choices with `allow_answer_key`, and whether their own answers were right
   * with `allow_correction`.
   */
  allow_answer_key: boolean;
  allow_correction: boolean;

  enable_round_certificate: boolean;
  certificate_id: number | null;
  /** HTML. Course programme on the back of the certificate. */
  certificate_content: string;
  certificate_additional_field_text: string;
  /** Minutes. */
  workload: number;
  certificate_view_rule: 'round_completed' | 'round_approved';
  /** Whether people get an e-mail about their certificate. */
  enable_send_notification_certificate_available: boolean;
  enable_linkedin_button: boolean;
  challenge: ChallengeRule;
  /** Reopens finished attempts when activities are added. */
  reopen_attempts_when_mission_structure_changed?: boolean;

  activities: PlacedActivity[];
  /** Gives each attempt a random selection of `total_of_activities` activities, or all for 999. */
  randomize_activities?: boolean;
  total_of_activities?: number;
  /** Number of activities that are picked at random from each category. */
  question_group_rules?: { question_group_id: number | string; total_of_activities: number }[];
  kind?: 'feedbacks' | 'acknowledgements';
  /** Set for modules that only lead to an environment, a track or another module. */
  link?: RoundLink;
  createdby?: number;
  created_by_name?: string;
  registration_date?: string;
  /**
   * When learners began or ceased to see the module, in turns. Missing if they have seen it from the start.
   */
  shown_or_hidden_at?: string[];
  updated_by?: number;
  updated_by_name?: string;
  last_update?: string;
  /** Set for modules that count towards an individual goal. */
  goal?: Goal;
  /** Set for modules in which colleagues send each other thanks or feedback. */
  acknowledgement_criteria?: AcknowledgementCriteria;
  feedback_criteria?: FeedbackCriteria;
  /** True if learners finish the module on the company's own page, outside the platform. */
  is_finished_outside?: boolean;
}

/**
 * Share of the score that learners can earn with a repeated attempt, and the days that they must wait for it.
 */
export interface AttemptRule {
  percentage_of_score: number;
  release_period_in_days: number;
}

interface ChallengeRule {
  status: boolean;
  /** Bonus for the winner of a duel. */
  points: number;
  target_audience_id: 'nenhum' | 'grupo' | 'competicao';
  is_challenge_required: boolean;
}

export interface PlacedActivity {
  activity_id: number;
  /** Starts at 0. */
  order: number;
  weight: number | null;
  /** Set for activities that were added after the module was created. */
  placed_at?: string;
  /** Whether the activity decides between equal scores in a ranking. */
  allow_tiebreaker?: boolean | null;
  /** Category of the activity. */
  question_group_id?: number | null;
}

export interface RoundLink {
  type: 'competition' | 'track' | 'round';
  competition_url_id: number;
  track_url_id?: number;
  round_url_id?: number;
}

export interface Goal {
  /**
   * Number that each person must reach, such as of sales. An attempt's `counted` is the number reached so
   * far.
   */
  target: number;
}

/** Exempts a person from a module. With dates, the person can take the module only during that time. */
export interface Exemption {
  round_exemption_id: number;
  round_id: number;
  user_id: number;
  start_date: string;
  end_date: string;
  registration_date?: string;
}

/** Functions that tell whether a module has a value for an optional rule, such as a time limit. */
const FILLED_IN = {
  enable_total_bonus_when_approved: (round: Round) => Number(round.total_bonus_when_approved) > 0,
  enable_coin_bonus: (round: Round) => Number(round.number_of_coins) > 0,
  enable_prerequisite_between_modules: (round: Round) => Boolean(round.prerequisite),
  show_stopwatch: (round: Round) => Number(round.limit_time) > 0,
  allow_multiple_tries: (round: Round) => round.attempts.length > 1,
};

/**
 * Whether a module uses a rule such as a time limit. Modules from the classic editor have no switch for the
 * rule; there, a value such as 30 minutes switches it on.
 */
export const follows = (round: Round, rule: keyof typeof FILLED_IN): boolean =>
  round[rule] ?? FILLED_IN[rule](round);

export type RoundKind = 'notRecurrents' | 'recurrents' | 'feedbacks' | 'acknowledgements' | 'link';

export function kindOf({ link, goal, kind, feedback_criteria, acknowledgement_criteria }: Round): RoundKind {
  if (link) return 'link';
  if (goal) return 'recurrents';
  if (kind === 'feedbacks' || feedback_criteria) return 'feedbacks';
  return kind === 'acknowledgements' || acknowledgement_criteria ? 'acknowledgements' : 'notRecurrents';
}

/** A module with its track and environment. */
export interface RoundPlace {
  environment: Environment;
  track: Track;
  round: Round;
}

export function findRound({ environments }: Instance, id: number | string): RoundPlace {
  for (const environment of environments) {
    for (const track of environment.tracks) {
      const round = track.rounds.find(({ round_id }) => String(round_id) === String(id));
      if (round) return { environment, track, round };
    }
  }
  throw nothingFound();
}

const exemptionsByPlace = lookup<Exemption>(({ round_id, user_id }) => `${round_id} ${user_id}`);

export const exemptionOf = (
  { exemptions }: Instance,
  { round_id }: Round,
  userId: number,
): Exemption | undefined => exemptionsByPlace(exemptions, `${round_id} ${userId}`)[0];

/** When a person was exempted from a module for good. The module counts as done since then. */
export function sparedSince(instance: Instance, round: Round, userId: number): string | undefined {
  const { start_date, registration_date = '' } = exemptionOf(instance, round, userId) ?? {};
  return start_date === '' ? registration_date : undefined;
}

export const isSpared = (instance: Instance, round: Round, userId: number) =>
  sparedSince(instance, round, userId) !== undefined;

const isShown = ({ status, visible }: Partial<Round>) => status !== false && visible !== false;

/** Whether learners saw a module at an earlier moment. */
export function wasShown(round: Round, moment: string): boolean {
  const changes = (round.shown_or_hidden_at ?? []).filter((change) => change > moment);
  return changes.length % 2 ? !isShown(round) : isShown(round);
}

/** The field `shown_or_hidden_at` after a change to a module, or of a new one. */
export const noteShown = (before: Round | undefined, after: Partial<Round>, now: Date) => ({
  shown_or_hidden_at: [
    ...(before?.shown_or_hidden_at ?? []),
    ...((before ? isShown(before) : false) === isShown(after) ? [] : [now.toISOString()]),
  ],
});

/**
 * A person's exemption from a module. Leaves out an exemption whose period ended before the person had to
 * repeat the track.
 */
export function exemptionAt(instance: Instance, round: Round, userId: number, now: Date) {
  const exemption = exemptionOf(instance, round, userId);
  const renewal = renewalOf(instance, round.track_id, userId, now);
  const isPast =
    exemption?.end_date && renewal && readDateText(exemption.end_date) <= new Date(renewal.opened_at);
  return isPast ? undefined : exemption;
}

/**
 * The period in which a person can take a module, and its state after that period. Undefined for people who
 * are exempted from the module.
 */
export function timeOf(instance: Instance, round: Round, userId: number, now: Date) {
  const exemption = exemptionAt(instance, round, userId, now);
  const renewal = exemption ? undefined : renewalOf(instance, round.track_id, userId, now);
  if (renewal) {
    return { start: new Date(renewal.opened_at), end: new Date(renewal.due_at), afterwards: 'open' } as const;
  }
  const { start_date, end_date } = exemption ?? round;
  if (!start_date) return;
  const afterwards = exemption ? 'exempted' : 'over';
  return { start: readDateText(start_date), end: readDateText(end_date), afterwards } as const;
}

/**
 * Whether a person can take a module now. Modules that are "over" may still accept late answers. Modules that
 * a person must repeat stay open until that is done.
 */
export function openingOf(instance: Instance, round: Round, userId: number, now: Date) {
  const time = timeOf(instance, round, userId, now);
  if (!time) return 'exempted';
  if (now < time.start) return 'waiting';
  return now <= time.end ? 'open' : time.afterwards;
}
