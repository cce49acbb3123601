import { createSelector } from '@reduxjs/toolkit';
import { sumBy } from 'es-toolkit';
import { sameId } from '~/core/legacy';
import { defineLoad } from '~/core/requests/defineLoad';
import { findAdded } from '~/core/requests/findAdded';
import { IN_PASSING, save } from '~/core/requests/saves';
import { clearEntity, copyOf, selectEntity } from '~/core/store/entities';
import type { AppThunk, StoreState } from '~/core/store/store';
import { formatDate } from '~/core/time/dates';
import { selectTextLanguage } from '~/core/translation/translate';
import type { ThreadComment } from '../comments/CommentThread';

type Id = string | number;

/** A comment on a post, with its replies. */
export interface BlogComment {
  id: number;
  /** False for a deleted comment, which is hidden together with its replies. */
  status: boolean;
  /** The comment's text and, if there is one, its picture, as `joinPicture` puts them together. */
  comment: string;
  /** missing if the person was deleted */
  user?: { userId: number; name: string; groups?: { name: string }[] } | null;
  registrationDate: string;
  totalOfLikes: number;
  children?: BlogComment[] | null;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    blogPostComments: { results?: BlogComment[]; result?: BlogComment[] };
    blogPostComments__inEditor: { results?: BlogComment[]; result?: BlogComment[] };
  }
}

const addressOf = (customerId: Id, postId: Id) => `/${customerId}/blog/posts/${postId}/comments`;

const ALL = { skip: 0, take: 9999 };

export const loadBlogPostComments = defineLoad({
  request: (customerId: Id, competitionId: Id, postId: Id, inEditor?: boolean) => ({
    name: copyOf('blogPostComments', inEditor),
    url: addressOf(customerId, postId),
    params: { competitionId, ...ALL },
    disableErrorMessage: true,
  }),
});

export const clearBlogPostComments = () => clearEntity('blogPostComments');

const NONE: BlogComment[] = [];

function selectBlogPostComments(state: StoreState, inEditor = false): BlogComment[] {
  const { results, result } = selectEntity(state, copyOf('blogPostComments', inEditor));
  return result ?? results ?? NONE;
}

const shownOf = (comments?: BlogComment[] | null) => (comments ?? []).filter(({ status }) => status);

const toAnswer = ({ id, user, comment, ...rest }: BlogComment, language: string): ThreadComment => ({
  id,
  answerTo: id,
  userId: user?.userId,
  name: user?.name ?? '',
  text: comment,
  date: rest.registrationDate,
  about: [user?.groups?.[0]?.name, formatDate(rest.registrationDate, language)].filter(Boolean).join(' · '),
  answers: shownOf(rest.children).map((answer) => toAnswer(answer, language)),
});

/** The comments as a thread. Only comments on the post itself have likes; replies have none. */
export const selectBlogThread = createSelector(
  [selectBlogPostComments, selectTextLanguage],
  (comments, language) =>
    shownOf(comments).map((comment) => ({ ...toAnswer(comment, language), likes: comment.totalOfLikes })),
);

/** Number of comments including all replies. */
export const countThread = (comments: ThreadComment[]): number =>
  sumBy(comments, ({ answers }) => 1 + countThread(answers));

/** Ids of a person's loaded comments and replies. */
const shownBy = (comments: BlogComment[] | null | undefined, userId: Id): number[] =>
  (comments ?? []).flatMap(({ id, user, children }) => [
    ...(sameId(user?.userId, userId) ? [id] : []),
    ...shownBy(children, userId),
  ]);

interface Posted {
  competitionId: Id;
  userId: Id;
  /** Id of the comment to which this one replies. */
  parentId?: Id;
  comment: string;
}

/** Posts a comment, and returns its id. */
export const postBlogPostCommentAsync =
  (
    customerId: Id,
    postId: Id,
    { competitionId, userId, parentId, comment }: Posted,
  ): AppThunk<Promise<Id | undefined>> =>
  async (dispatch, getState) => {
    const url = addressOf(customerId, postId);
    const comments = selectBlogPostComments(getState());
    const trace = {
      name: `blog comment ${postId} ${parentId ?? ''}`,
      // `what` tells whether the person sends an equal comment again. Length and beginning suffice, because a
      // comment may contain a whole picture.
      what: `${comment.length} ${comment.slice(0, 500)}`,
      isKept: true,
      ...findAdded({
        list: { url, params: { competitionId, ...ALL } },
        id: 'id',
        within: 'children',
        isIt: (row) =>
          row.comment === comment &&
          sameId((row.user as { user_id: Id } | null)?.user_id, userId) &&
          String(row.parent_id ?? '') === String(parentId ?? ''),
        shown: comments.length ? shownBy(comments, userId) : undefined,
      }),
    };
    const data = { user_id: userId, parent_id: parentId, comment };
    // A reply appears where it was written, but a new comment appears at the end of the list, so it gets a
    // notice.
    const notices = {
      isInPassing: true,
      silent: parentId !== undefined,
      errorKey: 'vyx.ui.commentnotsent',
      trace,
    };
    const posted = await dispatch(
      save<{ id?: Id; result?: { id: Id } } | undefined>({ url, method: 'post', data }, notices),
    );
    return posted?.result?.id ?? posted?.id;
  };

export const deleteBlogPostCommentAsync = (customerId: Id, postId: Id, commentId: Id) =>
  save(
    { url: `${addressOf(customerId, postId)}/${commentId}`, method: 'delete' },
    { ...IN_PASSING, isRemoval: true },
  );
