import { nothingFound } from '../kit/refusal';
import { readDateText } from '../kit/serviceDates';
import type { AcknowledgementCriteria, FeedbackCriteria } from './colleagueMessages';
import type { Environment } from './environments';
import type { Instance } from './instance';
import { renewalOf } from './renewals';
import type { Track } from './tracks';

/** A module of a track. Its fields are those of its record, dates written "dd/MM/yyyy HH:mm". */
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
  /** address of the card's picture, empty for none */
  thumbnail: string;

  points: number;
  /** whether a share of the score must be reached */
  show_stars: boolean;
  /** percent of the score for one, two and three stars; the first is what must be reached */
  scores: [number, number, number];
  allow_partial_score: boolean;
  allow_points_after_disapproval: boolean;
  enable_total_bonus_when_approved?: boolean;
  total_bonus_when_approved: number;
  enable_coin_bonus?: boolean;
  /** a number, or nothing */
  number_of_coins: string;

  allow_navigation: boolean;
  allow_review_after_finishing_mission: boolean;
  enable_prerequisite_between_modules?: boolean;
  /** id of the module that comes first */
  prerequisite: string | null;
  /** in seconds, 0 for none */
  limit_time: number;
  show_stopwatch?: boolean;
  equalize_mission_time_with_round_end_date: boolean;
  allow_multiple_tries?: boolean;
  attempts: AttemptRule[];

  display_mission_score: boolean;
  show_score_panel: boolean;
  show_feedback: boolean;
  display_score_ranking_type: string;
  /** once done: which choice was right; whether the own ones were */
  allow_answer_key: boolean;
  allow_correction: boolean;

  enable_round_certificate: boolean;
  certificate_id: number | null;
  /** markup; the programme on the certificate's back */
  certificate_content: string;
  certificate_additional_field_text: string;
  /** in minutes */
  workload: number;
  certificate_view_rule: 'round_completed' | 'round_approved';
  enable_linkedin_button: boolean;
  challenge: ChallengeRule;
  /** reopens finished attempts when the module gets new activities */
  reopen_attempts_when_mission_structure_changed?: boolean;

  activities: PlacedActivity[];
  /** Whether every try gets its activities in an order of its own, and of how many; 999 stands for all. */
  randomize_activities?: boolean;
  total_of_activities?: number;
  /** how many a try gets of each category */
  question_group_rules?: { question_group_id: number | string; total_of_activities: number }[];
  /** modules that only collect feedback, or that are only to be taken note of */
  kind?: 'feedbacks' | 'acknowledgements';
  /** for a module that only leads elsewhere */
  link?: RoundLink;
  createdby?: number;
  created_by_name?: string;
  registration_date?: string;
  updated_by?: number;
  updated_by_name?: string;
  last_update?: string;
  /** for a module that counts towards an individual goal */
  goal?: Goal;
  /** for one in which colleagues thank each other, or give each other feedback */
  acknowledgement_criteria?: AcknowledgementCriteria;
  feedback_criteria?: FeedbackCriteria;
  /** finished through a page of the company's own */
  is_finished_outside?: boolean;
}

/** The share of the score that one attempt can earn, and the wait after a failed one. */
export interface AttemptRule {
  percentage_of_score: number;
  release_period_in_days: number;
}

export interface ChallengeRule {
  status: boolean;
  /** bonus for the winner */
  points: number;
  target_audience_id: 'nenhum' | 'grupo' | 'competicao';
  is_challenge_required: boolean;
}

export interface PlacedActivity {
  activity_id: number;
  /** from 0 */
  order: number;
  weight: number | null;
  /** when it came in later than the module itself */
  placed_at?: string;
  /** may decide between equal scores */
  allow_tiebreaker?: boolean | null;
  /** its category within the module */
  question_group_id?: number | null;
}

export interface RoundLink {
  type: 'competition' | 'track' | 'round';
  competition_url_id: number;
  track_url_id?: number;
  round_url_id?: number;
}

export interface Goal {
  target: number;
  /** what other systems have counted so far, by person */
  counted: Record<number, number>;
}

/** A person need not take a module. With dates, they can take it in that time alone, whatever the module's own is. */
export interface Exemption {
  round_exemption_id: number;
  round_id: number;
  user_id: number;
  start_date: string;
  end_date: string;
}

/** Whether the rule behind each switch is filled in. */
const FILLED_IN = {
  enable_total_bonus_when_approved: (round: Round) => Number(round.total_bonus_when_approved) > 0,
  enable_coin_bonus: (round: Round) => Number(round.number_of_coins) > 0,
  enable_prerequisite_between_modules: (round: Round) => Boolean(round.prerequisite),
  show_stopwatch: (round: Round) => Number(round.limit_time) > 0,
  allow_multiple_tries: (round: Round) => round.attempts.length > 1,
};

/** Whether a module follows a rule. The classic editor stores no switches: there it does once the rule is filled in. */
export const follows = (round: Round, rule: keyof typeof FILLED_IN): boolean =>
  round[rule] ?? FILLED_IN[rule](round);

export type RoundKind = 'notRecurrents' | 'recurrents' | 'feedbacks' | 'acknowledgements' | 'link';

export function kindOf({ link, goal, kind, feedback_criteria, acknowledgement_criteria }: Round): RoundKind {
  if (link) return 'link';
  if (goal) return 'recurrents';
  if (kind === 'feedbacks' || feedback_criteria) return 'feedbacks';
  return kind === 'acknowledgements' || acknowledgement_criteria ? 'acknowledgements' : 'notRecurrents';
}

/** A module with where it stands. */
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

export const exemptionOf = ({ exemptions }: Instance, { round_id }: Round, userId: number) =>
  exemptions.find((exemption) => exemption.round_id === round_id && exemption.user_id === userId);

/** The same, but for a time that was given for an earlier turn at the track: it says nothing about this one. */
export function exemptionNow(instance: Instance, round: Round, userId: number) {
  const exemption = exemptionOf(instance, round, userId);
  const renewal = renewalOf(instance, round.track_id, userId);
  const isPast =
    exemption?.end_date && renewal && readDateText(exemption.end_date) <= new Date(renewal.opened_at);
  return isPast ? undefined : exemption;
}

/**
 * When a person can take a module, and its state afterwards: in the module's time, in an exemption's, or from the
 * renewal of its track on. Undefined for exempted people.
 */
export function timeOf(instance: Instance, round: Round, userId: number) {
  const exemption = exemptionNow(instance, round, userId);
  const renewal = exemption ? undefined : renewalOf(instance, round.track_id, userId);
  if (renewal) {
    return { start: new Date(renewal.opened_at), end: new Date(renewal.due_at), afterwards: 'open' } as const;
  }
  const { start_date, end_date } = exemption ?? round;
  if (!start_date) return;
  const afterwards = exemption ? 'exempted' : 'over';
  return { start: readDateText(start_date), end: readDateText(end_date), afterwards } as const;
}

/**
 * Whether a person may take a module now. After its end it can still be done, late. It stays closed before its
 * beginning, for exempted people, and after a time of the person's own. A renewed module stays open until it is done.
 */
export function openingOf(instance: Instance, round: Round, userId: number, now: Date) {
  const time = timeOf(instance, round, userId);
  if (!time) return 'exempted';
  if (now < time.start) return 'waiting';
  return now <= time.end ? 'open' : time.afterwards;
}
