import { difference } from 'es-toolkit';
import { isPassing } from '~/core/http/apiError';
import { addNotificationWarning } from '~/core/notifications/notices';
import { defineLoad } from '~/core/requests/defineLoad';
import { traceAdded } from '~/core/requests/findAdded';
import { reloadData } from '~/core/requests/reload';
import { save, saveRecord, tellSaved } from '~/core/requests/saves';
import { traceRemoved } from '~/core/requests/traceRemoved';
import { selectIdentity } from '~/core/store/auth';
import { selectEntity } from '~/core/store/entities';
import type { ListBody } from '~/core/store/entityBodies';
import type { AppThunk, StoreState } from '~/core/store/store';
import { isEmailAddress } from '~/core/texts/emailAddress';
import { PT_BR } from '~/core/translation/languages';
import { translateAsync } from '~/core/translation/translate';
import { changeStored } from '../kit/changeStored';
import { mergeChanges } from '../kit/editors/mergeChanges';
import type { LanguageText } from '../kit/languageTexts';
import { saveAll } from '../kit/saveAll';

/** A type or a subject that people choose for a question on the board. */
export interface Topic {
  wiki_type_id?: number;
  wiki_subject_id?: number;
  name: string;
  /** e-mail addresses to notify of new questions, separated by ";" */
  emails?: string | null;
  status: boolean;
  order: number;
  languages: LanguageText[];
  /** id of the environment; null for all environments */
  competition_id: number | null;
}

/** The service returns some lists in `result` instead of `results`. */
interface Topics extends ListBody<Topic> {
  result?: Topic[];
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    wikiTypes__inEditor: Topics;
    wikiSubjects__inEditor: Topics;
  }
}

/**
 * Store keys of the topics: `entity` for this editor, `shown` for the question board, which can be open at
 * the same time.
 */
const KINDS = {
  type: { entity: 'wikiTypes__inEditor', shown: 'wikiTypes', id: 'wiki_type_id' },
  subject: { entity: 'wikiSubjects__inEditor', shown: 'wikiSubjects', id: 'wiki_subject_id' },
} as const;
export type TopicKind = keyof typeof KINDS;

export const loadTopics = defineLoad({
  request: (customerId: string, kind: TopicKind) => ({
    name: KINDS[kind].entity,
    url: `/${customerId}/${KINDS[kind].shown}`,
    shouldCamelizeKeys: false,
  }),
});

const NONE: Topic[] = [];
const rowsOf = ({ results, result }: Topics) => result ?? results ?? NONE;
export const selectTopics = (state: StoreState, kind: TopicKind) =>
  rowsOf(selectEntity(state, KINDS[kind].entity));

export const idOf = (topic: Topic, kind: TopicKind) => topic[KINDS[kind].id] ?? 0;

const splitEmails = (emails: string | null | undefined) =>
  (emails ?? '')
    .split(';')
    .map((email) => email.trim())
    .filter(Boolean);
export const emailsOf = ({ emails }: Topic) => splitEmails(emails);
/** The invalid addresses in a line, which may contain several. */
export const wrongEmails = (line: string) => splitEmails(line).filter((email) => !isEmailAddress(email));

/** Saves a topic, then reloads the lists of topics in this editor and on the question board. */
const saveTopic =
  <Data>(
    kind: TopicKind,
    request: (url: string, customerId: string) => AppThunk<Promise<Data>>,
  ): AppThunk<Promise<Data>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const response = await dispatch(request(`/${customerId}/${KINDS[kind].shown}`, customerId));
    dispatch(reloadData(KINDS[kind].shown));
    await dispatch(loadTopics(customerId, kind));
    return response;
  };

/** Adds a topic for one environment, or for all. Resolves to its id if the service returns one. */
export const addTopic = (
  kind: TopicKind,
  name: string,
  competition_id: number | null,
): AppThunk<Promise<number | undefined>> =>
  saveTopic(kind, (url, customerId) => async (dispatch, getState) => {
    const { id } = KINDS[kind];
    const topic: Topic = {
      name,
      emails: '',
      status: true,
      order: selectTopics(getState(), kind).length + 1,
      languages: [{ language_id: PT_BR, text: name }],
      competition_id,
    };
    const isIt = (row: Record<string, unknown>) => row.name === name;
    const trace = traceAdded({ list: { url }, id, isIt }, { name, competition_id });
    const response = await dispatch(
      saveRecord<Partial<Topic> | undefined>(url, undefined, { ...topic, customerId }, { trace }),
    );
    return response?.[id];
  });

export const removeTopic = (kind: TopicKind, topic: Topic) =>
  saveTopic(kind, (url, customerId) => {
    const { name, status, order, competition_id } = topic;
    const wikiId = idOf(topic, kind);
    const languages = [{ language_id: PT_BR, text: name }];
    const data = { wikiId, name, emails: '', status, order, languages, customerId, competition_id };
    const trace = traceRemoved(loadTopics(customerId, kind), (one: Topic) => idOf(one, kind), [wikiId]);
    return save({ url: `${url}/${wikiId}`, method: 'delete', data }, { isRemoval: true, trace });
  });

export const WRONG_EMAIL = 'vyx.profile.wrongemail';

/** The e-mail addresses that people have entered for a topic, with those that were stored when they began. */
export interface TypedRecipients {
  kind: TopicKind;
  id: number;
  stored: string[];
  typed: string[];
}

/**
 * Merges the entered recipients into the stored ones, since other administrators may have added some
 * meanwhile.
 */
const saveRecipients =
  ({ kind, id, stored, typed }: TypedRecipients): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const own = { emails: splitEmails(typed.join(';')) };
    const change = changeStored({
      load: loadTopics(customerId, kind),
      find: (body: Topics) => rowsOf(body).find((topic) => idOf(topic, kind) === id),
      change: (topic) => {
        const versions = { opened: { emails: stored }, own, stored: { emails: emailsOf(topic) } };
        return { emails: mergeChanges(versions).values.emails.join(';') };
      },
      save: (topic) =>
        saveRecord(`/${customerId}/${KINDS[kind].shown}`, id, { ...topic, customerId }, { silent: true }),
    });
    return dispatch(change);
  };

export const saveAllRecipients =
  (changed: TypedRecipients[]): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const wrong = changed.flatMap(({ stored, typed }) => difference(wrongEmails(typed.join(';')), stored));
    if (wrong.length) {
      const text = await dispatch(translateAsync(WRONG_EMAIL));
      dispatch(addNotificationWarning(text, wrong.join(', ')));
      throw new Error('Some recipients are no addresses.');
    }
    const isListed = ({ kind, id }: TypedRecipients) =>
      selectTopics(getState(), kind).some((topic) => idOf(topic, kind) === id);
    try {
      await dispatch(saveAll(changed.filter(isListed).map(saveRecipients)));
    } catch (error) {
      // Another administrator may have deleted the topic. Load the topics again, so that the next Confirm
      // skips a deleted one.
      const { customerId } = selectIdentity(getState());
      if (!isPassing(error))
        await Promise.all(changed.map(({ kind }) => dispatch(loadTopics(customerId, kind))));
      throw error;
    }
    await dispatch(tellSaved());
  };
