/*
 * Defines how administrators read a module's recognitions and send a decision on one. The loaded
 * list lives under its own entity in the store, and a decision takes its ids from a row of that
 * list.
 */
import { defineLoad } from '~/core/requests/defineLoad';
import { save } from '~/core/requests/saves';

type Id = string | number;

/** A recognition that one learner has sent another, as administrators see it. */
export interface AcknowledgementModerationRow {
  acknowledgement_id: number;
  sender_name: string;
  recipient_name: string;
  text: string;
  status: string;
  /**
   * Code compares this value; `status` beside it is the text for display.
   */
  status_id: 'awaiting_moderation' | 'approved' | 'disapproved';
  recipient_attempt_id: number;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    acknowledgement__inEditor: ListBody<AcknowledgementModerationRow>;
  }
}

export const loadRoundAcknowledgements = defineLoad({
  entity: 'acknowledgement__inEditor',
  // The keys stay in snake case because `AcknowledgementModerationRow` declares them so.
  request: (customerId: Id, roundId: Id) => ({
    url: `/${customerId}/rounds/${roundId}/acknowledgements`,
    shouldCamelizeKeys: false,
    shouldUseOfflineData: false,
  }),
});

/**
 * The service takes a list, here with one entry, and calls the attempt `receiver_attempt_id`,
 * while the loaded row calls it `recipient_attempt_id`.
 */
export const moderateAcknowledgementAsync = (
  customerId: Id,
  { acknowledgement_id, recipient_attempt_id }: AcknowledgementModerationRow,
  status_id: 'approved' | 'disapproved',
) =>
  save({
    url: `/${customerId}/answers/acknowledgements/moderate`,
    method: 'put',
    data: [{ acknowledgement_id, receiver_attempt_id: recipient_attempt_id, status_id }],
  });
