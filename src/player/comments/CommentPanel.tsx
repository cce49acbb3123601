import { sumBy } from 'es-toolkit';
import { useEffect, useRef } from 'react';
import { useParams } from 'react-router';
import { sameId } from '~/core/legacy';
import { useLoad } from '~/core/requests/useLoad';
import type { Round } from '~/core/round/payload';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { selectIsAdmin } from '~/core/user/user';
import { CommentBox } from '~/learner/comments/CommentBox';
import { CommentLikes } from '~/learner/comments/CommentLikes';
import { CommentThread, type ThreadComment } from '~/learner/comments/CommentThread';
import { TryAgain } from '~/shell/loading/TryAgain';
import { Spinner } from '~/shell/ui/display/Spinner';
import {
  clearActivityComments,
  clearUsersCompetitionRound,
  deleteThread,
  loadActivityComments,
  loadUsersCompetitionRound,
  postActivityComment,
  selectActivityThread,
  selectMentionable,
} from './activityComments';
import { tellMentioned } from './tellMentioned';

export interface CommentPanelProps {
  round: Partial<Round>;
  activityId: string;
  /** Number of comments posted and deleted on this page. The list loads again whenever it changes. */
  changes: number;
  onChange: () => void;
}

export function CommentPanel({ round, activityId, changes, onChange }: CommentPanelProps) {
  const dispatch = useAppDispatch();
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  const { roundId = '' } = round;
  const { customerId, userId } = useAppSelector(selectIdentity);
  const isAdministrator = useAppSelector(selectIsAdmin);
  const thread = useAppSelector((state) => selectActivityThread(state));
  const count = sumBy(thread, ({ answers }) => 1 + answers.length);
  const people = useAppSelector(selectMentionable);
  const panel = useRef<HTMLElement>(null);
  useEffect(() => {
    const clear = () => {
      dispatch(clearActivityComments());
      dispatch(clearUsersCompetitionRound());
    };
    // Removes comments on the previous activity, which may have arrived after the learner left that activity.
    clear();
    return clear;
  }, [dispatch]);
  const { status, error, loadAgain } = useLoad(
    'activityComments',
    loadActivityComments(customerId, userId, roundId, activityId),
    String(changes),
  );
  useLoad('usersCompetitionRound', loadUsersCompetitionRound(customerId, competitionId, roundId));

  /**
   * True after the learner has posted a comment, until the comment appears at the end of the list. The list
   * then scrolls there.
   */
  const isNewOneComing = useRef(false);
  useEffect(() => {
    if (!isNewOneComing.current || !thread.length) return;
    isNewOneComing.current = false;
    const list = panel.current?.parentElement;
    list?.scrollTo?.({ top: list.scrollHeight });
  }, [thread]);

  async function post(text: string, mentionedIds: string[], answerTo?: string | number) {
    try {
      await dispatch(
        postActivityComment(customerId, { userId, roundId, activityId, text, parentId: answerTo }),
      );
    } catch {
      // Loads the comments again if an answer to a comment could not be posted, because that comment may have
      // been deleted.
      if (answerTo !== undefined) loadAgain();
      return false;
    }
    // The comment is stored even if telling the mentioned people fails. A notice reports that failure.
    if (mentionedIds.length) dispatch(tellMentioned(round, text, mentionedIds)).catch(console.error);
    isNewOneComing.current = answerTo === undefined;
    onChange();
    return true;
  }

  async function remove(comment: ThreadComment) {
    await dispatch(deleteThread(comment));
    // The pressed button disappears, so the panel takes the focus, unless the learner is already typing
    // elsewhere.
    if (!document.activeElement?.matches('textarea')) panel.current?.focus();
    onChange();
  }

  const renderBox = (answerTo?: string | number, close?: () => void, isGone = false) => (
    <CommentBox
      block="ActivitySideMenuCommentsNewItem"
      draft={`comment_${roundId}_${activityId}_${answerTo ?? ''}`}
      label={t(answerTo && !isGone ? 'vyx.ui.writereply' : 'vyx.ui.writecomment')}
      people={people}
      hasFocus={answerTo !== undefined}
      onCancel={isGone ? close : undefined}
      onSend={async (text, mentionedIds) => {
        const isPosted = await post(text, mentionedIds, isGone ? undefined : answerTo);
        if (isPosted) close?.();
        return isPosted;
      }}
    />
  );

  function renderNone() {
    if (thread.length) return null;
    if (status === 'loading') return <Spinner />;
    if (status !== 'failed')
      return <p className="ActivitySideMenuComments__none">{t('vyx.ui.nocomments')}</p>;
    return (
      <div className="ActivitySideMenuComments__none" role="alert">
        <TryAgain size="tiny" text={t('vyx.ui.commentsfailed')} error={error} onRetry={loadAgain} />
      </div>
    );
  }

  const title = t('vyx.activity.comments');
  return (
    <section ref={panel} className="ActivitySideMenuComments" aria-label={title} tabIndex={-1}>
      <h2 className="ActivitySideMenuComments__title">
        {count > 0 || status === 'loaded' ? `${title} (${count})` : title}
      </h2>
      {renderNone()}
      <CommentThread
        comments={thread}
        block="ActivitySideMenuCommentsItem"
        renderLikes={({ id }) => <CommentLikes kind="ca" commentId={id} />}
        renderAnswerBox={renderBox}
        mayDelete={(comment) => isAdministrator || sameId(comment.userId, userId)}
        onDelete={(comment) =>
          dispatch(
            showAlert({
              message: t('vyx.admin.DirectChannel.DeleteComment'),
              onConfirm: () => remove(comment),
            }),
          )
        }
      />
      <div className="ActivitySideMenuComments__new bg-color-6">{renderBox()}</div>
    </section>
  );
}
