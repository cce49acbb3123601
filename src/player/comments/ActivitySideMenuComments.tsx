import { useEffect, useRef, useState } from 'react';
import { useParams } from 'react-router';
import { isTrue, sameId } from '~/core/legacy';
import { forEachSequential } from '~/core/lists';
import { isOnline } from '~/core/platform';
import type { Round, RoundActivity } from '~/core/round/payload';
import { selectIdentity } from '~/core/store/auth';
import { selectServiceError } from '~/core/store/services';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { selectIsAdmin } from '~/core/user/user';
import { CommentBox } from '~/learner/comments/CommentBox';
import { CommentThread, type ThreadComment } from '~/learner/comments/CommentThread';
import { Button } from '~/shell/ui/Button';
import { Spinner } from '~/shell/ui/Spinner';
import { ActivityCommentLikes } from './ActivityCommentLikes';
import './ActivitySideMenuComments.css';
import {
  clearActivityComments,
  clearUsersCompetitionRound,
  deleteActivityCommentAsync,
  loadActivityComments,
  loadUsersCompetitionRound,
  postActivityComment,
  selectActivityComments,
  selectActivityThread,
  selectMentionable,
} from './activityComments';
import { tellMentioned } from './tellMentioned';

interface CommentsProps {
  round: Partial<Round>;
  activity: RoundActivity;
}

/** What learners say about the activity that is being played, where it may be commented on. */
export function ActivitySideMenuComments({ round, activity }: CommentsProps) {
  const t = useTranslate();
  const { comment, commentAnswerMoment, isDone } = activity;
  const isEarly = commentAnswerMoment === 'ActivitiesCommentAfteDone' && !isTrue(isDone);
  if (isTrue(comment) && !isEarly) return <Comments key={activity.activityId} {...{ round, activity }} />;
  return (
    <p className="ActivitySideMenuComments__warning">
      {t(isTrue(comment) ? 'vyx.activ.comments.availableonlyafteranswer' : 'vyx.activ.comments.notavailable')}
    </p>
  );
}

function Comments({ round, activity: { activityId } }: CommentsProps) {
  const dispatch = useAppDispatch();
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  const { roundId = '' } = round;
  const { customerId, userId } = useAppSelector(selectIdentity);
  const isAdministrator = useAppSelector(selectIsAdmin);
  const count = useAppSelector((state) => selectActivityComments(state).length);
  const thread = useAppSelector(selectActivityThread);
  const people = useAppSelector(selectMentionable);
  const [isLoading, setIsLoading] = useState(true);
  const hasFailed = useAppSelector((state) => Boolean(selectServiceError(state, 'activityComments').message));
  const isMissing = !thread.length && (hasFailed || !isOnline());
  const panel = useRef<HTMLElement>(null);

  async function load() {
    setIsLoading(true);
    await dispatch(loadActivityComments(customerId, userId, roundId, activityId));
    setIsLoading(false);
  }
  /** After a change, unless another activity has its comments here by now. */
  const reload = async () => void (panel.current && (await load()));

  // biome-ignore lint/correctness/useExhaustiveDependencies: another activity is another panel
  useEffect(() => {
    load();
    dispatch(loadUsersCompetitionRound(customerId, competitionId, roundId));
    return () => {
      dispatch(clearActivityComments());
      dispatch(clearUsersCompetitionRound());
    };
  }, [dispatch]);

  async function post(text: string, mentionedIds: string[], answerTo?: string | number) {
    if (!(await dispatch(postActivityComment(customerId, userId, roundId, activityId, text, answerTo)))) {
      return false;
    }
    // The comment is there, whatever becomes of this; a notice tells.
    if (mentionedIds.length) dispatch(tellMentioned(round, text, mentionedIds)).catch(console.error);
    await reload();
    return true;
  }

  async function remove({ id, answers }: ThreadComment) {
    // Without the comment that they answer, nobody would see them again.
    const all = [...answers.map((answer) => answer.id), id];
    await forEachSequential(all, (one) => dispatch(deleteActivityCommentAsync(customerId, one))).catch(
      console.error,
    );
    panel.current?.focus();
    await reload();
  }

  const renderBox = (answerTo?: string | number, close?: () => void) => (
    <CommentBox
      block="ActivitySideMenuCommentsNewItem"
      draft={`comment_${roundId}_${activityId}_${answerTo ?? ''}`}
      label={t(answerTo ? 'vyx.ui.writereply' : 'vyx.ui.writecomment')}
      people={people}
      hasFocus={answerTo !== undefined}
      onSend={async (text, mentionedIds) => {
        const isPosted = await post(text, mentionedIds, answerTo);
        if (isPosted) close?.();
        return isPosted;
      }}
    />
  );

  function renderThread() {
    if (thread.length) {
      return (
        <CommentThread
          comments={thread}
          block="ActivitySideMenuCommentsItem"
          renderLikes={({ id }) => <ActivityCommentLikes commentId={id} />}
          renderAnswerBox={renderBox}
          mayDelete={(comment) => isAdministrator || sameId(comment.userId, userId)}
          onDelete={(comment) =>
            dispatch(showAlert({ message: t('vyx.ui.deletecomment'), onConfirm: () => remove(comment) }))
          }
        />
      );
    }
    if (isLoading) return <Spinner />;
    if (!hasFailed && isOnline())
      return <p className="ActivitySideMenuComments__none">{t('vyx.ui.nocomments')}</p>;
    return (
      <div className="ActivitySideMenuComments__none" role="alert">
        <p>{t('vyx.ui.commentsfailed')}</p>
        <Button type="2" size="3" clickHandler={load}>
          {t('vyx.all.tryagain')}
        </Button>
      </div>
    );
  }

  const title = t('vyx.activity.comments');
  return (
    <section ref={panel} className="ActivitySideMenuComments" aria-label={title} tabIndex={-1}>
      <h2 className="ActivitySideMenuComments__title">
        {isLoading || isMissing ? title : `${title} (${count})`}
      </h2>
      {renderThread()}
      {renderBox()}
    </section>
  );
}
