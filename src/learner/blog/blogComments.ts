/*
 * Loads the comments on a blog post, turns them into a nested thread, and sends new comments,
 * deletions and likes. The loaded body sits in the store under `blogPostComments`. From there the
 * selectors take the list, drop what is no longer shown and map the rest to `ThreadComment`, level
 * by level. The saves just build requests: nothing here adds a posted comment to the loaded list
 * or takes a deleted one out.
 */
import { createSelector } from '@reduxjs/toolkit';
import { sumBy } from 'es-toolkit';
import { formatDateTime } from '~/core/dates';
import { query } from '~/core/http/queries';
import { IN_PASSING, save } from '~/core/http/saves';
import { defineLoad } from '~/core/loads/defineLoad';
import { clearEntity, selectEntity } from '~/core/store/entities';
import type { AppThunk, StoreState } from '~/core/store/store';
import type { ThreadComment } from '../comments/CommentThread';

type Id = string | number;

/** What somebody has said about a post, with the answers to it. */
export interface BlogComment {
  id: number;
  /** false for one that is not shown any more, nor are the answers to it */
  status: boolean;
  /** the text, and behind a mark the picture that goes with it */
  comment: string;
  user: { userId: number; name: string; groups?: { name: string }[] };
  registrationDate: string;
  totalOfLikes: number;
  children?: BlogComment[];
}

/**
 * Adding the key here types the stored body for `selectEntity`. Both fields are optional because
 * the list may be under either name.
 */
declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    blogPostComments: { results?: BlogComment[]; result?: BlogComment[] };
  }
}

const addressOf = (customerId: Id, postId: Id) => `/${customerId}/blog/posts/${postId}/comments`;

export const loadBlogPostComments = defineLoad({
  entity: 'blogPostComments',
  request: (customerId: Id, competitionId: Id, postId: Id) => ({
    url: addressOf(customerId, postId),
    params: { competitionId, skip: 0, take: 9999 },
    disableErrorMessage: true,
  }),
});

export const clearBlogPostComments = () => clearEntity('blogPostComments');

/**
 * One shared array, so that repeated calls without data return the same reference. A new `[]` each
 * time would make `selectBlogThread` compute a new thread on each call.
 */
const NONE: BlogComment[] = [];

export function selectBlogPostComments(state: StoreState): BlogComment[] {
  const { results, result } = selectEntity(state, 'blogPostComments');
  // An empty `results` still wins over `result`, because `??` passes over null and undefined only.
  return results ?? result ?? NONE;
}

/**
 * A missing list counts as empty, which ends the recursion in `toAnswer`. Answers to a dropped
 * comment are never visited, so they disappear with it.
 */
const shownOf = (comments: BlogComment[] = []) => comments.filter(({ status }) => status);

/**
 * Calls itself for the answers, to whatever depth they go. In `about`, empty parts are filtered
 * out before joining, so a person without a group gets the date alone, with no separator before
 * it. The text is passed on whole, with any picture still in it.
 */
const toAnswer = ({ id, user, comment, ...rest }: BlogComment): ThreadComment => ({
  id,
  answerTo: id,
  userId: user.userId,
  name: user.name,
  text: comment,
  date: rest.registrationDate,
  about: [user.groups?.[0]?.name, formatDateTime(rest.registrationDate)].filter(Boolean).join(' · '),
  answers: shownOf(rest.children).map(toAnswer),
});

/** Answers cannot be liked. */
export const selectBlogThread = createSelector([selectBlogPostComments], (comments) =>
  shownOf(comments).map((comment) => ({ ...toAnswer(comment), likes: comment.totalOfLikes })),
);

/** With the answers to them. */
export const countThread = (comments: ThreadComment[]): number =>
  sumBy(comments, ({ answers }) => 1 + countThread(answers));

/** The page itself shows that it was taken. */

export const postBlogPostCommentAsync = (
  customerId: Id,
  postId: Id,
  { userId, parentId, comment }: { userId: Id; parentId?: Id; comment: string },
) =>
  save(
    {
      url: addressOf(customerId, postId),
      method: 'post',
      data: { user_id: userId, parent_id: parentId, comment },
    },
    // An answer shows where it was written, a comment of its own at the end of all.
    { isInPassing: true, silent: parentId !== undefined, errorKey: 'vyx.ui.commentnotsent' },
  );

export const deleteBlogPostCommentAsync = (customerId: Id, postId: Id, commentId: Id) =>
  save({ url: `${addressOf(customerId, postId)}/${commentId}`, method: 'delete' }, IN_PASSING);

/**
 * The same address serves to add a like (post) and to take it back (delete); the question whether
 * there is one adds `/isLiked`.
 */
const likeOf = (customerId: Id, commentId: Id) => `/${customerId}/likes/entityTypes/CG/entities/${commentId}`;

export const loadIsLikedAsync =
  (customerId: Id, commentId: Id): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const url = `${likeOf(customerId, commentId)}/isLiked`;
    // Nothing is caught here, so if the query rejects, the caller's promise rejects too.
    const { result } = await dispatch(query<{ result: { is_liked: boolean } }>({ url }, { silent: true }));
    return result.is_liked;
  };

export const postLikeAsync = (customerId: Id, commentId: Id) =>
  save({ url: likeOf(customerId, commentId), method: 'post' }, IN_PASSING);

export const deleteLikeAsync = (customerId: Id, commentId: Id) =>
  save({ url: likeOf(customerId, commentId), method: 'delete' }, IN_PASSING);
