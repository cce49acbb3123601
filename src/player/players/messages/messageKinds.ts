import { loadAttempt } from '~/core/round/attempts';
import type { AppThunk } from '~/core/store/store';
import { loadScaleFeedback } from './messages';

type Id = string | number;

interface Sending {
  userId: Id;
  activityId: Id;
  attemptId: Id;
  competitionId: Id;
  recipientId: Id;
  text: string;
  /** Mark that the recipient gets; only for feedback. */
  scale?: number;
}

/** Differences between thanks and feedback, the two types of messages that learners write to colleagues. */
export interface MessageKind {
  /** Name under which the store keeps the messages. */
  entity: 'acknowledgement' | 'feedback';
  /** Part of the service's address that lists the messages a learner has sent and received. */
  list: string;
  audience: string;
  /** Name under which the store keeps the rules for writing the messages. */
  rules: 'attempt' | 'feedbackRules';
  loadRules: (customerId: Id, ids: { attemptId: Id; roundId: Id }) => AppThunk<Promise<void>>;
  request: (sending: Sending) => { path: string; data: unknown };
  texts: { write: string; none: string; sent: string; failed: string };
}

export const ACKNOWLEDGEMENT: MessageKind = {
  entity: 'acknowledgement',
  list: 'acknowledgements',
  audience: 'acknowledgement/targetaudience',
  rules: 'attempt',
  loadRules: (customerId, { attemptId }) => loadAttempt(customerId, attemptId),
  request: ({ userId, activityId, attemptId, competitionId, recipientId, text }) => ({
    path: 'answers',
    data: {
      user_id: Number(userId),
      activity_id: Number(activityId),
      attempt_id: Number(attemptId),
      competition_id: Number(competitionId),
      acknowledgement: { user_id: Number(recipientId), text },
    },
  }),
  texts: {
    write: 'vyx.activ.ackno.writeacknoledgement',
    none: 'vyx.activ.ackno.none',
    sent: 'vyx.activ.ackno.sentsuccess',
    failed: 'vyx.activ.ackno.senterror',
  },
};

export const FEEDBACK: MessageKind = {
  entity: 'feedback',
  list: 'feedbacks',
  audience: 'feedbacks/targetAudience',
  rules: 'feedbackRules',
  loadRules: (customerId, { roundId }) => loadScaleFeedback(customerId, roundId),
  request: ({ userId, activityId, attemptId, competitionId, recipientId, text, scale }) => ({
    path: `attempts/${attemptId}/feedback`,
    data: {
      sender_user_id: Number(userId),
      activity_id: Number(activityId),
      competition_id: Number(competitionId),
      recipient: { recipient_user_id: Number(recipientId), scale, text },
    },
  }),
  texts: {
    write: 'vyx.ui.writefeedback',
    none: 'vyx.ui.nofeedback',
    sent: 'vyx.activ.feedback.sentsuccess',
    failed: 'vyx.activ.feedback.senterror',
  },
};
