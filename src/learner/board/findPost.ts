import { isRefused, OrvaneApiError } from '~/core/http/apiError';
import { findAdded } from '~/core/http/findAdded';
import { apiRequest } from '~/core/http/httpClients';
import type { Trace } from '~/core/http/sendOnce';
import { sameId } from '~/core/legacy';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { MAX_TAKE } from '~/data/listConstants';
import type { WikiComment, WikiQuestion } from './questions';

/** The service searches in one line; the rest of a long text would find nothing more. */
const SEARCHED = 100;

interface Search {
  customerId: string;
  userId: string | number;
  /** of the environment that keeps the question to itself */
  competitionId: number | null;
  question: string;
}

/** Asks for the questions that begin with a text. */
const search = ({ customerId, userId, competitionId, question }: Search) => ({
  url: `/${customerId}/wikis`,
  params: {
    userId,
    competitionId,
    postsByCompetition: competitionId !== null,
    keyWord: question.split('\n')[0]?.slice(0, SEARCHED),
    skip: 1,
    take: MAX_TAKE,
  },
});

/** Tells a question that has arrived from older ones with the same text. */
export function traceQuestion(asked: Search): Trace {
  const list = search(asked);
  return {
    name: 'question',
    what: asked.question,
    isKept: true,
    ...findAdded({
      list: { ...list, params: { ...list.params, displayOnlyUserWikis: true } },
      id: 'wiki_id',
      isIt: ({ question }) => question === asked.question,
    }),
  };
}

/** A question as the service has it now; nothing once it is deleted. */
export const findQuestion =
  ({
    wiki_id,
    competition_id: competitionId,
    question,
  }: WikiQuestion): AppThunk<Promise<WikiQuestion | undefined>> =>
  async (_, getState) => {
    const request = search({ ...selectIdentity(getState()), competitionId, question });
    const { data } = await apiRequest<{ results?: WikiQuestion[]; result?: WikiQuestion[] }>(
      request,
      getState,
    );
    return (data.results ?? data.result)?.find((one) => one.wiki_id === wiki_id);
  };

/** Whether a question was deleted, or the answer that it had. */
export const hasGone = (before: WikiQuestion, now: WikiQuestion | undefined) =>
  !now || (before.answer !== null && now.answer === null);

/** Names the text for a refusal whose reason is that the question has changed since. */
export const changeOf =
  (question: WikiQuestion) =>
  (failure: unknown): AppThunk<Promise<string | undefined>> =>
  async (dispatch) => {
    if (!isRefused(failure)) return;
    const now = await dispatch(findQuestion(question)).catch(() => question);
    if (hasGone(question, now)) return 'vyx.board.gone';
    if (question.answer === null && now?.answer) return 'vyx.board.answered';
  };

/**
 * A question has one answer: the service refuses a second, also when it is the same once more. It takes one from the
 * author of the first, as a change: what they have written at another device must stay.
 */
export const traceAnswer = (question: WikiQuestion, text: string): Trace => ({
  name: `answer ${question.wiki_id}`,
  what: text,
  isKept: true,
  isUnique: true,
  before: () => async (dispatch) => {
    const now = await dispatch(findQuestion(question));
    if (now?.answer) throw new OrvaneApiError('The question has an answer.', { status: 403 });
  },
  find: () => async (dispatch, getState) => {
    const { userId } = selectIdentity(getState());
    const now = await dispatch(findQuestion(question));
    return now?.answer === text && sameId(now.user_answer?.user_id, userId) ? now : undefined;
  },
});

/** Tells a comment that has arrived from older ones with the same text. */
export function traceComment(
  question: WikiQuestion,
  text: string,
  parentId: number | null,
): Trace<WikiComment, number[]> {
  const idsIn = ({ wiki_comments = [] }: WikiQuestion) =>
    wiki_comments.map(({ wiki_comment_id }) => wiki_comment_id);
  return {
    name: `comment on answer ${question.wiki_id} ${parentId}`,
    what: text,
    isKept: true,
    before: () => async () => idsIn(question),
    find: (before) => async (dispatch, getState) => {
      const { userId } = selectIdentity(getState());
      const now = await dispatch(findQuestion(question));
      return now?.wiki_comments?.find(
        (one) =>
          !before.includes(one.wiki_comment_id) &&
          one.comment === text &&
          one.parent_id === parentId &&
          sameId(one.user_comment_id, userId),
      );
    },
  };
}
