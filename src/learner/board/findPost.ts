import { selectCompetition } from '~/core/environment/environment';
import { gotNoResponse, isRefused, OrvaneApiError } from '~/core/http/apiError';
import { apiRequest } from '~/core/http/httpClients';
import { sameId } from '~/core/legacy';
import { findAdded } from '~/core/requests/findAdded';
import type { Trace } from '~/core/requests/sendOnce';
import { selectCompetitionSettingEnabled } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk, StoreState } from '~/core/store/store';
import { MAX_TAKE } from '~/data/listConstants';
import type { WikiComment, WikiQuestion } from './questions';

/**
 * Number of letters by which the service searches for a question. Only the first line is used, because the
 * search does not work across lines.
 */
const SEARCHED = 100;

/** Request for the questions on the open environment's board that contain the beginning of a text. */
function search(question: string, state: StoreState) {
  const { customerId, userId } = selectIdentity(state);
  return {
    url: `/${customerId}/wikis`,
    params: {
      userId,
      competitionId: selectCompetition(state).competition_id,
      postsByCompetition: selectCompetitionSettingEnabled(
        state,
        'enable_posts_by_competition_on_direct_channel',
      ),
      keyWord: question.split('\n')[0]?.slice(0, SEARCHED),
      skip: 1,
      take: MAX_TAKE,
    },
  };
}

/**
 * Finds out whether the service has stored a question, after a request whose reply never arrived. Older
 * questions with equal texts don't count.
 */
export function traceQuestion(text: string, state: StoreState): Trace {
  const list = search(text, state);
  return {
    name: 'question',
    what: text,
    isKept: true,
    ...findAdded({
      list: { ...list, params: { ...list.params, displayOnlyUserWikis: true } },
      id: 'wiki_id',
      isIt: ({ question }) => question === text,
    }),
  };
}

/** Loads a question again; undefined if the question was deleted. */
export const findQuestion =
  ({ wiki_id, question }: WikiQuestion): AppThunk<Promise<WikiQuestion | undefined>> =>
  async (_, getState) => {
    const request = search(question, getState());
    const { data } = await apiRequest<{ results?: WikiQuestion[]; result?: WikiQuestion[] }>(
      request,
      getState,
    );
    return (data.result ?? data.results)?.find((one) => one.wiki_id === wiki_id);
  };

/** Whether the question or its answer was deleted. */
export const hasGone = (before: WikiQuestion, now: WikiQuestion | undefined) =>
  !now || (before.answer !== null && now.answer === null);

/**
 * After a refusal, finds out whether another person has deleted or answered the question. Returns the key of
 * the text that says so.
 */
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
 * Finds out whether an answer was stored although the service's reply was lost. Fails if the question is
 * already answered, because the service might overwrite that answer.
 */
export const traceAnswer = (question: WikiQuestion, text: string): Trace => ({
  name: `answer ${question.wiki_id}`,
  what: text,
  isKept: true,
  isUnique: true,
  before: () => async (dispatch) => {
    // Only a lost connection keeps people from answering, not a service that refuses the search.
    const now = await dispatch(findQuestion(question)).catch((error) => {
      if (gotNoResponse(error)) throw error;
    });
    if (now?.answer) throw new OrvaneApiError('The question has an answer.', { status: 403 });
  },
  find: () => async (dispatch, getState) => {
    const { userId } = selectIdentity(getState());
    const now = await dispatch(findQuestion(question));
    return now?.answer === text && sameId(now.user_answer?.user_id, userId) ? now : undefined;
  },
});

/**
 * Finds out whether the service has stored a comment, after a request whose reply never arrived. Older
 * comments with equal texts don't count.
 */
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
