/*
 * Checks that repeating a submission after a lost response leaves a single entry in the sandbox.
 * Each case in the table names the request path to interrupt, builds the thunk that sends, and
 * lists the matching entries in the sandbox's data. The shared test dispatches that same thunk
 * twice, first with the network failing after the path and then with it restored, and counts the
 * entries after both tries. Entries are recognised by their text, so `TEXT` must not occur in the
 * sandbox's initial data.
 */
import { expect, test } from 'vitest';
import { loadCompetitionRound } from '~/core/round/loads';
import { selectRound } from '~/core/round/selectors';
import type { AppThunk } from '~/core/store/store';
import { postActivityComment } from '~/player/comments/activityComments';
import { ACKNOWLEDGEMENT, FEEDBACK } from '~/player/players/messages/messageKinds';
import { findColleagues, sendMessage } from '~/player/players/messages/messages';
import type { Instance } from '../../sandbox/world/instance';
import { goDownAfter } from '../../tests/goDownAfter';
import { startWorld } from '../../tests/world';
import { postBlogPostCommentAsync } from './blog/commentRequests';
import type { WikiQuestion } from './board/questions';
import { askQuestion, commentOnAnswer, saveAnswer } from './board/saves';

const ANA = 101;
const TEXT = 'Obrigada!';

type Send = AppThunk<Promise<unknown>>;

/** Opens a module in which learners write to a colleague, and sends a message. */
const message =
  (kind: typeof FEEDBACK, roundId: number): Send =>
  async (dispatch, getState) => {
    // The round must be loaded before the attempt is read, because `attemptID` comes from the
    // store. A retry runs this whole thunk again, including the load and the search for the
    // colleague.
    await dispatch(loadCompetitionRound('aurora', ANA, 202, roundId, 0));
    const attemptId = selectRound(getState()).attemptID ?? '';
    const ids = { customerId: 'aurora', userId: ANA, attemptId, competitionId: 202 };
    const [colleague] = await dispatch(findColleagues(kind, ids, 'tom'));
    return dispatch(sendMessage(kind, { ...ids, activityId: 1, text: TEXT, scale: 3 }, colleague!));
  };

/**
 * Finds a question by whether its `answer` is null, so that one case can answer an open question
 * and another can comment on an existing answer.
 */
const questionOf = ({ board }: Instance, isAnswered: boolean) =>
  board.questions.find(
    ({ answer, status_id }) => (answer !== null) === isAnswered && status_id === 3,
  ) as object as WikiQuestion;

const CASES: [
  name: string,
  path: string,
  send: (instance: Instance) => Send,
  count: (instance: Instance) => unknown[],
][] = [
  [
    'a comment on an activity',
    'commentActivity',
    () => postActivityComment('aurora', { userId: ANA, roundId: 2010302, activityId: 32001, text: TEXT }),
    ({ activity_comments }) => activity_comments.filter(({ comment }) => comment === TEXT),
  ],
  [
    'an answer to a comment on a post',
    'blog',
    ({ blog }) => {
      // The reply needs an existing comment of post 71 with a truthy `status` as its parent.
      const parentId = blog.comments.find(({ post_id, status }) => post_id === 71 && status)?.id;
      return postBlogPostCommentAsync('aurora', 71, {
        competitionId: 201,
        userId: ANA,
        parentId,
        comment: TEXT,
      });
    },
    ({ blog }) => blog.comments.filter(({ comment }) => comment === TEXT),
  ],
  [
    'a recognition',
    'answers',
    () => message(ACKNOWLEDGEMENT, 2020401),
    ({ colleague_messages }) => colleague_messages.filter(({ text }) => text === TEXT),
  ],
  [
    'feedback',
    'feedback',
    () => message(FEEDBACK, 2020402),
    ({ colleague_messages }) => colleague_messages.filter(({ text }) => text === TEXT),
  ],
  [
    'a question',
    'wikis/questions',
    () => askQuestion({ text: TEXT, files: [], typeId: '1', subjectId: '1', competitionId: null }),
    ({ board }) => board.questions.filter(({ question }) => question === TEXT),
  ],
  [
    'an answer',
    'wikis/answers',
    (instance) => saveAnswer({ ...questionOf(instance, false) }, { text: TEXT, files: [], visibility: 3 }),
    ({ board }) => board.questions.filter(({ answer }) => answer === TEXT),
  ],
  [
    'a comment on an answer',
    'wikiComments',
    (instance) => commentOnAnswer({ ...questionOf(instance, true) }, { text: TEXT, files: [] }),
    ({ board }) =>
      board.questions.flatMap(({ wiki_comments }) => wiki_comments.filter(({ comment }) => comment === TEXT)),
  ],
];

test.each(CASES)(
  '%s is stored once, though its response was lost and people tried again',
  async (_, path, send, count) => {
    const { sandbox, store, signIn, close } = await startWorld();
    signIn('aurora', 'ana');
    // `count` needs this live object, since entries stored by the sandbox would not appear in the
    // clone that `send` receives.
    const [aurora] = sandbox.world.instances;
    // Both tries send the same data, because the screen does not know that the service has stored the first
    // one.
    const sending = send(structuredClone(aurora!));
    const network = goDownAfter(path);
    // The rejection proves that the sender saw a failure, which is what makes people try again.
    await expect(store.dispatch(sending)).rejects.toThrow();
    network.mockRestore();
    // One entry at this point shows that the first try was stored despite the error. Without this
    // check, a first request that never arrived would also end with one entry after the retry.
    expect(count(aurora!)).toHaveLength(1);
    // The retry must resolve, so a service that refused the repeated entry with an error would
    // fail the test too.
    await store.dispatch(sending);
    expect(count(aurora!)).toHaveLength(1);
    await close();
  },
);
