import { createSelector } from '@reduxjs/toolkit';
import { apiRequest } from '~/core/http/httpClients';
import { defineLoad } from '~/core/requests/defineLoad';
import { findAdded } from '~/core/requests/findAdded';
import { IN_PASSING, save } from '~/core/requests/saves';
import { selectEntity, selectResults } from '~/core/store/entities';
import type { AppThunk, StoreState } from '~/core/store/store';
import { toTitleCase } from '~/core/texts/texts';
import type { MessageKind } from './messageKinds';

type Id = string | number;

/** A message that a learner has sent to a colleague or received from one. */
export interface Message {
  statusId: 'sent' | 'received';
  /** The colleague's name. */
  userName: string;
  text: string;
  registrationDate: string;
  /** Mark and points that the recipient gets; only for feedback. */
  scale?: number;
  points?: number;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    acknowledgement: ListBody<Message>;
    feedback: ListBody<Message>;
    /** How learners give feedback in a module, such as the highest mark. */
    feedbackRules: ResultBody<{ feedbackCriteria?: { scale: number } }>;
  }
}

// No notice reports a failure, because the page shows it in place of the messages.
const disableErrorMessage = true;

const ALL = { status: 'all' };

export const loadMessages = defineLoad({
  request: ({ entity, list }: MessageKind, customerId: Id, attemptId: Id) => ({
    name: entity,
    url: `/${customerId}/answers/${list}/${attemptId}`,
    params: ALL,
    disableErrorMessage,
  }),
});

export const loadScaleFeedback = defineLoad({
  entity: 'feedbackRules',
  request: (customerId: Id, roundId: Id) => ({
    url: `/${customerId}/rounds/feedbacks/${roundId}`,
    disableErrorMessage,
  }),
});

const withTitleCase = (messages: Message[]) =>
  messages.map((message) => ({ ...message, userName: toTitleCase(message.userName) }));

export const selectMessages = {
  acknowledgement: createSelector(
    [(state: StoreState) => selectResults(state, 'acknowledgement')],
    withTitleCase,
  ),
  feedback: createSelector([(state: StoreState) => selectResults(state, 'feedback')], withTitleCase),
};

/** Highest mark that a feedback can give; undefined until an administrator has set the scale. */
export const selectHighestMark = (state: StoreState) =>
  selectEntity(state, 'feedbackRules').result?.feedbackCriteria?.scale;

export interface Colleague {
  id: number;
  name: string;
}

interface Found {
  user_id: number;
  name: string;
}

export const findColleagues =
  (
    { audience }: MessageKind,
    ids: { customerId: Id; attemptId: Id; competitionId: Id },
    filter: string,
  ): AppThunk<Promise<Colleague[]>> =>
  async (_, getState) => {
    const { customerId, attemptId, competitionId } = ids;
    // The service may return the list of colleagues as `result` instead of `results`.
    const { data } = await apiRequest<Record<'result' | 'results', Found[] | undefined>>(
      {
        url: `/${customerId}/attempts/${attemptId}/${audience}`,
        params: { competitionId, filter, take: 5 },
      },
      getState,
    );
    return (data.result ?? data.results ?? []).map(({ user_id, name }) => ({
      id: user_id,
      name: toTitleCase(name),
    }));
  };

type Sending = Omit<Parameters<MessageKind['request']>[0], 'recipientId'> & { customerId: Id };

/** Sends a message. Rejects on failure, after a notice has told the learner. */
export function sendMessage(kind: MessageKind, { customerId, ...sending }: Sending, recipient: Colleague) {
  const { path, data } = kind.request({ ...sending, recipientId: recipient.id });
  const { attemptId, activityId, text } = sending;
  const trace = {
    name: `${kind.entity} ${attemptId} ${activityId}`,
    what: `${recipient.id} ${text}`,
    isKept: true,
    ...findAdded({
      list: { url: `/${customerId}/answers/${kind.list}/${attemptId}`, params: ALL },
      // Sent messages have no ids, so the date identifies them.
      id: 'registration_date',
      isIt: (row) =>
        row.status_id === 'sent' &&
        row.text === text &&
        toTitleCase(String(row.user_name)) === recipient.name,
    }),
  };
  const notices = { ...IN_PASSING, isCreation: true, errorKey: kind.texts.failed, trace };
  return save({ url: `/${customerId}/${path}`, method: 'post', data }, notices);
}
