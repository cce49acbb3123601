import { addNotificationError } from '~/core/notifications/notices';
import { defineLoad, type Load } from '~/core/requests/defineLoad';
import { save } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import { defineEntityAction, selectEntity } from '~/core/store/entities';
import type { ListBody } from '~/core/store/entityBodies';
import type { AppThunk } from '~/core/store/store';
import type { ActivityTypeId } from '~/data/activityTypeTable';
import { fetchNewest } from '../../kit/changeStored';
import { isSame as isSameValue } from '../../kit/form/isSame';

type Id = string | number;

/** A person's answer to an activity, and its correction. */
export interface AnswerScoreRow {
  userId: number;
  name: string;
  login: string;
  email?: string | null;
  activityId: number;
  /** status in the service's own words */
  answerStatus: string;
  /** percentage */
  score: number | null;
  feedback?: string | null;
  /** address of the uploaded file */
  fileUrl?: string | null;
  dissertativeAnswer?: string | null;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    answer: ListBody<AnswerScoreRow>;
  }
}

interface ScoringPlace {
  competitionId?: Id;
  trackId?: Id;
  roundId: Id;
  activityId: Id;
}

/** Loads all learners' answers to an activity. */
export const loadAnswersScore = defineLoad({
  entity: 'answer',
  request: (customerId: string, { trackId = 0, ...asked }: ScoringPlace) => ({
    url: `/${customerId}/answers/score`,
    params: { customerId, trackId, ...asked },
    shouldUseOfflineData: false,
  }),
});

interface Refusal {
  results?: { success?: boolean; messages?: string[] }[];
}

const isSame = (one: AnswerScoreRow, other: AnswerScoreRow) =>
  one.userId === other.userId && one.activityId === other.activityId;

const keepAnswer = defineEntityAction('answer', 'saved', (body, saved: AnswerScoreRow) => ({
  ...body,
  results: body.results?.map((answer) => (isSame(answer, saved) ? saved : answer)),
}));

/** Saves an answer. The service may report a refusal with a success status. */
const putAnswer =
  (answer: AnswerScoreRow): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const request = { url: `/${customerId}/answers`, method: 'put', data: answer } as const;
    const { results = [] } = (await dispatch(save<Refusal>(request, { silent: true }))) ?? {};
    const refused = results.find(({ success }) => success === false);
    if (!refused) return;
    for (const message of refused.messages ?? []) dispatch(addNotificationError(message));
    throw new Error('The answer was refused.');
  };

type Judgement = Pick<AnswerScoreRow, 'score' | 'feedback'>;

/**
 * Saves the score or feedback of an answer. If another administrator has changed the same value meanwhile,
 * people choose which one to keep.
 */
export const saveAnswer =
  (
    list: Load,
    shown: AnswerScoreRow,
    change: Partial<Judgement>,
    mayReplace: (stored: AnswerScoreRow) => Promise<boolean>,
  ): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const find = ({ results }: ListBody<AnswerScoreRow>) => results?.find((one) => isSame(one, shown));
    const seen = find(selectEntity(getState(), 'answer')) ?? shown;
    const stored = await dispatch(fetchNewest(list, find));
    const names = Object.keys(change) as (keyof Judgement)[];
    const isNew = (name: keyof Judgement) =>
      !isSameValue(stored[name], seen[name]) && !isSameValue(stored[name], change[name]);
    if (names.some(isNew)) {
      dispatch(keepAnswer(stored));
      if (!(await mayReplace(stored))) return false;
    }
    const answer = { ...stored, ...change };
    await dispatch(putAnswer(answer));
    const answerStatus = answer.score === null ? 'aguardando correção' : 'corrigida';
    dispatch(keepAnswer({ ...answer, answerStatus }));
    return true;
  };

/** The service's words for the status of an answer, with translation keys. */
export const ANSWER_STATUSES: Record<string, string> = {
  'aguardando correção': 'vyx.admin.RoundFormAttempts.Status.Waiting',
  corrigida: 'vyx.admin.RoundFormAssignScore.Corrected',
};

/** Types of activities whose answers are scored by people. */
export const SCORED_BY_HAND: ActivityTypeId[] = [
  'uploadPontuacao',
  'uploadAguarda',
  'presencial',
  'presencial_qrcode',
  'externa',
  'dissertativa',
  'dissertativaPontuacao',
];
/** Types of activities whose answers are uploaded files. */
export const HANDED_IN: ActivityTypeId[] = ['uploadPontuacao', 'uploadAguarda'];
