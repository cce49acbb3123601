import { createSelector } from '@reduxjs/toolkit';
import { groupBy, uniqBy } from 'es-toolkit';
import { sameId } from '~/core/legacy';
import { logFailure } from '~/core/log';
import { defineLoad } from '~/core/requests/defineLoad';
import { findAdded } from '~/core/requests/findAdded';
import { IN_PASSING, save } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import { clearEntity, copyOf, selectEntity, selectResults } from '~/core/store/entities';
import type { AppThunk, StoreState } from '~/core/store/store';
import type { ThreadComment } from '~/learner/comments/CommentThread';

type Id = string | number;

/** A comment as the service sends it: with `user`, or with the author's name and id beside the text. */
interface ActivityComment {
  activityCommentId?: number;
  /** the comment's id if `activityCommentId` is missing */
  id?: number;
  /** id of the comment to which this one is an answer */
  parentId?: number | null;
  comment: string;
  lastUpdateDate: string;
  userId?: number;
  name?: string;
  user?: { userId: number; name: string; thumb?: string };
  /** false for a hidden answer */
  status?: boolean;
  /** answers, which the service may also list beside the comment */
  children?: ActivityComment[];
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    activityComments: ListBody<ActivityComment>;
    activityComments__inEditor: ListBody<ActivityComment>;
    usersCompetitionRound: ListBody<{ userId: number; name: string }>;
  }
}

export const loadActivityComments = defineLoad({
  request: (customerId: Id, userId: Id, roundId: Id, activityId: Id, inEditor?: boolean) => ({
    name: copyOf('activityComments', inEditor),
    url: `/${customerId}/commentActivity`,
    params: { userId, roundId, activityId },
    // Learners get no notice of a failure, because their comment panel shows the failure itself.
    disableErrorMessage: !inEditor,
  }),
});

export const clearActivityComments = (inEditor = false) => clearEntity(copyOf('activityComments', inEditor));

const idOf = ({ activityCommentId, id }: ActivityComment): Id => activityCommentId ?? id ?? '';

const readComment = (
  comment: ActivityComment,
  answerTo: Id,
  answers: ActivityComment[] = [],
): ThreadComment => ({
  id: idOf(comment),
  answerTo,
  userId: comment.user?.userId ?? comment.userId ?? '',
  name: comment.user?.name ?? comment.name ?? '',
  thumb: comment.user?.thumb,
  text: comment.comment,
  date: comment.lastUpdateDate,
  answers: answers.map((answer) => readComment(answer, answerTo)),
});

/** The comments on an activity, each with the answers to it. */
export const selectActivityThread = createSelector(
  [(state: StoreState, inEditor = false) => selectResults(state, copyOf('activityComments', inEditor))],
  (comments) => {
    const listed = groupBy(comments, ({ parentId }) => String(parentId || ''));
    return (listed[''] ?? []).map((comment) => {
      const id = idOf(comment);
      const answers = uniqBy([...(listed[String(id)] ?? []), ...(comment.children ?? [])], idOf);
      return readComment(
        comment,
        id,
        answers.filter(({ status }) => status !== false),
      );
    });
  },
);

/** Ids of a person's loaded comments. */
const shownBy = (state: StoreState, userId: Id) =>
  selectEntity(state, 'activityComments')
    .results?.filter((comment) => sameId(comment.userId, userId))
    .map(({ activityCommentId }) => activityCommentId);

interface Posted {
  userId: Id;
  roundId: Id;
  activityId: Id;
  text: string;
  /** Id of the comment to which this one is an answer. */
  parentId?: Id;
}

/**
 * Posts a comment, or an answer to another comment. Rejects on failure, after a notice has told the learner.
 */
export const postActivityComment =
  (
    customerId: Id,
    { userId, roundId, activityId, text, parentId = '' }: Posted,
  ): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const url = `/${customerId}/commentActivity`;
    const data = {
      user_id: userId,
      round_id: roundId,
      activity_id: activityId,
      comment: text,
      parent_id: parentId,
    };
    const trace = {
      name: `comment ${roundId} ${activityId} ${parentId}`,
      what: text,
      isKept: true,
      ...findAdded({
        list: { url, params: { userId, roundId, activityId } },
        id: 'activity_comment_id',
        isIt: (row) =>
          sameId(row.user_id, userId) &&
          row.comment === text &&
          String(row.parent_id ?? '') === String(parentId),
        shown: shownBy(getState(), userId),
      }),
    };
    const notices = { ...IN_PASSING, isCreation: true, errorKey: 'vyx.ui.commentnotsent', trace };
    return dispatch(save({ url, method: 'post', data }, notices));
  };

const deleteActivityCommentAsync = (customerId: Id, commentId: Id) =>
  save({ url: `/${customerId}/commentActivity/${commentId}`, method: 'delete' }, { isRemoval: true });

/**
 * Deletes a comment and all answers to it. Answers without their comment would stay stored, but nobody could
 * see them.
 */
export const deleteThread =
  ({ id, answers }: ThreadComment): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const all = [...answers.map((answer) => answer.id), id];
    try {
      for (const one of all) await dispatch(deleteActivityCommentAsync(customerId, one));
    } catch (error) {
      logFailure(error);
    }
  };

/** Loads the people of the module's environment, whom a comment can mention. */
export const loadUsersCompetitionRound = defineLoad({
  entity: 'usersCompetitionRound',
  request: (customerId: Id, competitionId: Id, roundId: Id) => ({
    url: `/${customerId}/users/userAudience`,
    params: { customerId, competitionId, roundId },
    // If the people to mention fail to load, the load is repeated without a notice, because comments can be
    // written without them.
    isPersistent: true,
  }),
});

export const clearUsersCompetitionRound = () => clearEntity('usersCompetitionRound');

export const selectMentionable = createSelector(
  [(state: StoreState) => selectResults(state, 'usersCompetitionRound')],
  (people) => people.map(({ userId, name }) => ({ id: userId, display: name })),
);
