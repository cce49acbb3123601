import { createSelector } from '@reduxjs/toolkit';
import { apiRequest } from '~/core/http/httpClients';
import { save } from '~/core/http/saves';
import { defineLoad } from '~/core/loads/defineLoad';
import { selectResults } from '~/core/store/entities';
import type { AppThunk, StoreState } from '~/core/store/store';
import { toTitleCase } from '~/core/texts';
import type { EntityName } from '~/data/entityNames';

type Id = string | number;

/** Something that a module of recognitions or feedback can be set to. */
interface Choice {
  name: string;
  [field: string]: unknown;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    acknowledgement__inEditor: ListBody<Choice>;
    acknowledgementTargetAudience: ListBody<Choice>;
    feedback__inEditor: ListBody<Choice>;
    feedbackTargetAudience: ListBody<Choice>;
  }
}

const choiceLoad = (entity: EntityName, path: string) =>
  defineLoad({ entity, request: (customerId: Id) => ({ url: `/${customerId}/${path}` }) });

/** Whether recognitions reach people at once or after an administrator has seen them. */
export const loadAcknowledgementTypeAsync = choiceLoad(
  'acknowledgement__inEditor',
  'roundAcknowledgementTypes',
);
/** To whom learners may write. */
export const loadAcknowledgementTargetAudienceAdminAsync = choiceLoad(
  'acknowledgementTargetAudience',
  'roundAcknowledgementTargetAudience',
);
export const loadFeedbackTypeAsync = choiceLoad('feedback__inEditor', 'roundFeedbackTypes');
export const loadFeedbackTargetAudienceAdminAsync = choiceLoad(
  'feedbackTargetAudience',
  'roundFeedbackTargetAudiences',
);

type ChoiceEntity =
  | 'acknowledgement__inEditor'
  | 'acknowledgementTargetAudience'
  | 'feedback__inEditor'
  | 'feedbackTargetAudience';

const choiceSelector = (entity: ChoiceEntity) =>
  createSelector([(state: StoreState) => selectResults(state, entity)], (choices) =>
    choices.map((choice) => ({ ...choice, name: toTitleCase(choice.name) })),
  );

export const selectAcknowledgementTypes = choiceSelector('acknowledgement__inEditor');
export const selectAcknowledgementTargetAudience = choiceSelector('acknowledgementTargetAudience');
export const selectFeedbackTypes = choiceSelector('feedback__inEditor');
export const selectFeedbackTargetAudience = choiceSelector('feedbackTargetAudience');

/** A recognition, for the administrators who decide on it. */
export interface AcknowledgementModerationRow {
  acknowledgement_id: number;
  sender_name: string;
  recipient_name: string;
  text: string;
  status: string;
  status_id: 'awaiting_moderation' | 'approved' | 'disapproved';
  recipient_attempt_id: number;
}

/** The recognitions of a module. The screen tells of a failure itself. */
export const loadRoundAcknowledgementsAsync =
  (customerId: Id, roundId: Id): AppThunk<Promise<AcknowledgementModerationRow[]>> =>
  async (_, getState) => {
    const { data } = await apiRequest<{ results?: AcknowledgementModerationRow[] }>(
      { url: `/${customerId}/rounds/${roundId}/acknowledgements` },
      getState,
    );
    return data.results ?? [];
  };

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
