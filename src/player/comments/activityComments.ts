import { createSelector } from '@reduxjs/toolkit';
import { groupBy } from 'es-toolkit';
import { logFailure } from '~/core/http/errors';
import { findAdded } from '~/core/http/findAdded';
import { IN_PASSING, save } from '~/core/http/saves';
import { sameId } from '~/core/legacy';
import { defineLoad } from '~/core/loads/defineLoad';
import { selectIdentity } from '~/core/store/auth';
import { clearEntity, copyOf, selectEntity, selectResults } from '~/core/store/entities';
import type { AppThunk, StoreState } from '~/core/store/store';
import type { ThreadComment } from '~/learner/comments/CommentThread';

type Id = string | number;

export interface ActivityComment {
  activityCommentId: number;
  parentId: number | null;
  comment: string;
  lastUpdateDate: string;
  userId: number;
  user: { userId: number; name: string; thumb?: string };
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

export const selectActivityComments = (state: StoreState, inEditor = false) =>
  selectResults(state, copyOf('activityComments', inEditor));

/** The comments on an activity, each with the answers to it. */
export const selectActivityThread = createSelector(
  [(state: StoreState, inEditor = false) => selectActivityComments(state, inEditor)],
  (comments) => {
    const read = (comment: ActivityComment, answers: ThreadComment[] = []): ThreadComment => ({
      id: comment.activityCommentId,
      answerTo: comment.parentId ?? comment.activityCommentId,
      userId: comment.user.userId,
      name: comment.user.name,
      thumb: comment.user.thumb,
      text: comment.comment,
      date: comment.lastUpdateDate,
      answers,
    });
    const answers = groupBy(comments, ({ parentId }) => String(parentId));
    const answersTo = (id: Id) => (answers[String(id)] ?? []).map((answer) => read(answer));
    return comments
      .filter(({ parentId }) => parentId === null)
      .map((comment) => read(comment, answersTo(comment.activityCommentId)));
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
