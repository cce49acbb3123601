import { mapValues, pick } from 'es-toolkit';
import type { Play } from './attempts';
import type { Instance } from './instance';
import { scoresLateAnswers } from './lateAnswers';
import { openingOf, type Round, type RoundKind } from './rounds';

/** A message to a colleague within a module: thanks, or feedback with a rating. */
export interface ColleagueMessage {
  message_id: number;
  round_id: number;
  activity_id: number;
  sender_id: number;
  recipient_id: number;
  text: string;
  /** The rating that feedback gives the colleague; missing for thanks. */
  scale?: number;
  sent_at: string;
  /** Recipients see approved messages only. */
  status_id: 'awaiting_moderation' | 'approved' | 'disapproved';
}

interface Reach {
  target_audience_id: 'competition' | 'group';
}

/** How many thanks a learner must send in a module, and what each is worth. */
export interface AcknowledgementCriteria extends Reach {
  number_of_acknowledgements_sent: number;
  points_per_acknowledgement_sent: number;
  coins_per_acknowledgement_sent: number;
  points_per_acknowledgement_received: number;
  coins_per_acknowledgement_received: number;
  round_acknowledgement_type_id: 'automatically' | 'moderated';
}

export interface FeedbackCriteria extends Reach {
  /** Highest rating that a learner can give a colleague. */
  scale: number;
  number_of_feedbacks_sent: number;
  points_per_feedback_sent: number;
  points_per_feedback_received: number;
}

/**
 * Rules that apply where administrators have set none. For feedback, administrators can't set how many
 * messages learners must send or what each is worth.
 */
const THANKS: AcknowledgementCriteria = {
  number_of_acknowledgements_sent: 0,
  points_per_acknowledgement_sent: 0,
  coins_per_acknowledgement_sent: 0,
  points_per_acknowledgement_received: 0,
  coins_per_acknowledgement_received: 0,
  round_acknowledgement_type_id: 'automatically',
  target_audience_id: 'competition',
};
const FEEDBACK: FeedbackCriteria = {
  scale: 5,
  number_of_feedbacks_sent: 1,
  points_per_feedback_sent: 10,
  points_per_feedback_received: 5,
  target_audience_id: 'group',
};

/** Fills missing rules of a module with `standard`, and converts numbers that forms send as text. */
function completed<Rules extends Reach>(standard: Rules, given: Partial<Rules>): Rules | undefined {
  // Rules without an audience don't apply, because nobody could receive a message.
  if (!given.target_audience_id) return;
  const rules = pick({ ...standard, ...given }, Object.keys(standard) as (keyof Rules)[]);
  return mapValues(rules, (value, name) =>
    String(name).endsWith('_id') ? value : Number(value ?? 0),
  ) as Rules;
}

/**
 * Rules for thanks or feedback to store when an administrator saves a module. Rules that the form leaves out
 * keep their stored values.
 */
export const messageRulesSent = (kind: RoundKind, stored: Round, sent: Partial<Round>) => ({
  acknowledgement_criteria:
    kind === 'acknowledgements'
      ? completed(THANKS, { ...stored.acknowledgement_criteria, ...sent.acknowledgement_criteria })
      : undefined,
  // The form for feedback modules sends its rules under the name `acknowledgement_criteria`, so read them
  // from there too.
  feedback_criteria:
    kind === 'feedbacks'
      ? completed<FeedbackCriteria>(FEEDBACK, {
          ...stored.feedback_criteria,
          ...sent.feedback_criteria,
          ...(sent.acknowledgement_criteria as Partial<FeedbackCriteria> | undefined),
        })
      : undefined,
});

/**
 * The rules for thanks or feedback in a module; undefined for modules in which colleagues don't write to each
 * other.
 */
export function messageRulesOf({ acknowledgement_criteria: thanks, feedback_criteria: feedback }: Round) {
  if (thanks) {
    return {
      ...thanks,
      due: thanks.number_of_acknowledgements_sent,
      perSent: thanks.points_per_acknowledgement_sent,
      perReceived: thanks.points_per_acknowledgement_received,
      coinsPerSent: thanks.coins_per_acknowledgement_sent,
      coinsPerReceived: thanks.coins_per_acknowledgement_received,
      isLimited: true,
    };
  }
  return (
    feedback && {
      ...feedback,
      due: feedback.number_of_feedbacks_sent,
      perSent: feedback.points_per_feedback_sent,
      perReceived: feedback.points_per_feedback_received,
      coinsPerSent: 0,
      coinsPerReceived: 0,
      isLimited: false,
    }
  );
}

export function messagesOf({ colleague_messages }: Instance, { round_id }: Round, userId: number) {
  const here = colleague_messages.filter((message) => message.round_id === round_id);
  return {
    sent: here.filter(({ sender_id }) => sender_id === userId),
    received: here.filter(
      ({ recipient_id, status_id }) => recipient_id === userId && status_id === 'approved',
    ),
  };
}

/**
 * Points from messages sent and received; undefined for modules in which colleagues don't write to each
 * other.
 */
export function pointsFromMessages(
  { instance, environment, round }: Pick<Play, 'instance' | 'environment' | 'round'>,
  userId: number,
): number | undefined {
  const rules = messageRulesOf(round);
  if (!rules) return;
  const { sent, received } = messagesOf(instance, round, userId);
  const scoresLate = scoresLateAnswers(instance, environment);
  const counts = ({ sent_at }: ColleagueMessage) =>
    scoresLate || openingOf(instance, round, userId, new Date(sent_at)) !== 'over';
  return sent.filter(counts).length * rules.perSent + received.filter(counts).length * rules.perReceived;
}
