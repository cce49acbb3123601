import type { Instance } from './instance';
import type { Round } from './rounds';

/** What a learner writes to a colleague within a module: thanks, or feedback with a mark. */
export interface ColleagueMessage {
  message_id: number;
  round_id: number;
  activity_id: number;
  sender_id: number;
  recipient_id: number;
  text: string;
  /** of a feedback */
  scale?: number;
  sent_at: string;
  /** the recipient gets it once it is approved */
  status_id: 'awaiting_moderation' | 'approved' | 'disapproved';
}

interface Reach {
  target_audience_id: 'competition' | 'group';
}

/** How many thanks a learner owes in a module, and what they are worth. */
export interface AcknowledgementCriteria extends Reach {
  number_of_acknowledgements_sent: number;
  points_per_acknowledgement_sent: number;
  points_per_acknowledgement_received: number;
  round_acknowledgement_type_id: 'automatically' | 'moderated';
}

export interface FeedbackCriteria extends Reach {
  /** the highest mark */
  scale: number;
  number_of_feedbacks_sent: number;
  points_per_feedback_sent: number;
  points_per_feedback_received: number;
}

/** The rules of a module in which colleagues write to each other; none of any other. */
export function messageRulesOf({ acknowledgement_criteria: thanks, feedback_criteria: feedback }: Round) {
  if (thanks) {
    return {
      ...thanks,
      due: thanks.number_of_acknowledgements_sent,
      perSent: thanks.points_per_acknowledgement_sent,
      perReceived: thanks.points_per_acknowledgement_received,
      isLimited: true,
    };
  }
  return (
    feedback && {
      ...feedback,
      due: feedback.number_of_feedbacks_sent,
      perSent: feedback.points_per_feedback_sent,
      perReceived: feedback.points_per_feedback_received,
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

/** What a module in which colleagues write to each other has brought somebody; nothing at any other. */
export function pointsFromMessages(instance: Instance, round: Round, userId: number): number | undefined {
  const rules = messageRulesOf(round);
  if (!rules) return;
  const { sent, received } = messagesOf(instance, round, userId);
  return sent.length * rules.perSent + received.length * rules.perReceived;
}
