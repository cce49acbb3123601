/*
 * Draws the discussion below a blog post: a heading with the count, a box for a new comment, and
 * the thread with its answers and deletions. The thread is read from the store, where the load for
 * this customer, competition and post puts it. Posting and deleting first go to the service and,
 * once they succeed, load the thread again. Each box keeps its own draft, so a failed request
 * costs nobody their text. Focus is steered by hand, because boxes, buttons and comments disappear
 * while people use them.
 */
import { useEffect, useRef, useState } from 'react';
import { failedResponseOf } from '~/core/http/apiError';
import { sameId } from '~/core/legacy';
import { useLoad } from '~/core/requests/useLoad';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { selectIsEditorModeEnabled } from '~/core/user/editorMode';
import { TryAgain } from '~/shell/loading/TryAgain';
import { Button } from '~/shell/ui/buttons/Button';
import { Icon } from '~/shell/ui/display/Icon';
import { Spinner } from '~/shell/ui/display/Spinner';
import { CommentLikes } from '../comments/CommentLikes';
import { CommentThread, type ThreadComment } from '../comments/CommentThread';
import { BlogCommentBox } from './BlogCommentBox';
import './BlogComments.css';
import { splitPicture } from './commentPicture';
import {
  clearBlogPostComments,
  countThread,
  deleteBlogPostCommentAsync,
  loadBlogPostComments,
  postBlogPostCommentAsync,
  selectBlogThread,
} from './commentRequests';

interface BlogCommentsProps {
  competitionId: string;
  postId: string;
}

/**
 * Any focused textarea counts, also one in another answer box; single-line fields do not. Code
 * that moves focus asks this first, so that it never takes the cursor from someone in the middle
 * of a sentence.
 */
const isTyping = () => document.activeElement?.matches('textarea') === true;

export function BlogComments({ competitionId, postId }: BlogCommentsProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const isEditing = useAppSelector(selectIsEditorModeEnabled);
  const thread = useAppSelector(selectBlogThread);
  const section = useRef<HTMLElement>(null);
  const [isWriting, setIsWriting] = useState(false);
  useEffect(() => {
    const clear = () => {
      dispatch(clearBlogPostComments());
    };
    // Removes comments on the previous post, which may have arrived after the person left that post.
    clear();
    // Clears again on unmount. The effect depends on dispatch alone, so a new postId clears
    // nothing unless the component is mounted anew, which the key on Post in BlogSelect brings
    // about.
    return clear;
  }, [dispatch]);
  const { status, error, loadAgain } = useLoad(
    'blogPostComments',
    loadBlogPostComments(customerId, competitionId, postId),
  );

  const [postedId, setPostedId] = useState<string | number>();
  // Shows the person their new comment, which appears far below the field, unless they are typing again.
  useEffect(() => {
    // The effect has no dependency list and so runs after every render: the new comment is drawn
    // only when the thread has been loaded again, and until then the query finds nothing and the
    // id stays.
    if (postedId === undefined) return;
    const comment = section.current?.querySelector<HTMLElement>(`[data-comment="${postedId}"]`);
    if (!comment) return;
    // Forgets the id even if the person is typing; otherwise a later render would pull them to the
    // comment once they stop.
    setPostedId(undefined);
    if (isTyping()) return;
    comment.focus({ preventScroll: true });
    comment.scrollIntoView?.({ block: 'center' });
  });

  /**
   * Focuses the section when the pressed button disappears, unless the person is already typing elsewhere.
   */
  const keepFocus = () => {
    if (!isTyping()) section.current?.focus({ preventScroll: true });
  };

  // Resolves with true or false rather than throwing, since the box decides by this whether to
  // keep its text. The new id is stored before the reload, so that the effect above can find the
  // comment as soon as it is drawn.
  async function post(comment: string, parentId?: string | number) {
    try {
      const posted = { competitionId, userId, parentId, comment };
      setPostedId(await dispatch(postBlogPostCommentAsync(customerId, postId, posted)));
    } catch (error) {
      // People have already seen a notice about this failure.
      console.error(error);
      // Loads the comments again if the service refuses a reply, because the comment above the reply may have
      // been deleted.
      if (parentId !== undefined && failedResponseOf(error).status) loadAgain();
      return false;
    }
    loadAgain();
    return true;
  }

  // A failed deletion leaves thread and focus as they are. After a successful one, focus moves to
  // the section, because the comment that held the pressed button is about to vanish.
  async function remove({ id }: ThreadComment) {
    try {
      await dispatch(deleteBlogPostCommentAsync(customerId, postId, id));
    } catch (error) {
      console.error(error);
      return;
    }
    keepFocus();
    loadAgain();
  }

  // The draft key separates the boxes: on post 71 an answer to comment 5 is kept under blog_71_5,
  // a new comment under blog_71_. If the parent has been deleted, isGone is true: the key stays
  // the same, so the text survives, but the box is labelled and posted as a new comment without a
  // parent.
  const renderBox = (close: () => void, parentId?: string | number, isGone = false) => (
    <BlogCommentBox
      draft={`blog_${postId}_${parentId ?? ''}`}
      isAnswer={parentId !== undefined && !isGone}
      close={close}
      onSend={async (comment) => {
        const isPosted = await post(comment, isGone ? undefined : parentId);
        if (isPosted) close();
        return isPosted;
      }}
    />
  );

  const count = countThread(thread);
  // A zero is shown only after a finished load; while loading or after a failure, an empty thread
  // gets the heading without a number. During a reload the comments already there are still
  // counted.
  const isCounted = count > 0 || status === 'loaded';
  return (
    <section ref={section} className="BlogComments" aria-labelledby="blog-comments" tabIndex={-1}>
      <div className="BlogComments__header">
        <h2 id="blog-comments">
          <Icon name="comments" />
          {isCounted
            ? `${count} ${t(count === 1 ? 'vyx.blog.onecomment' : 'vyx.admin.BlogSelect.Comments')}`
            : t('vyx.activity.comments')}
        </h2>
        <Button
          look="outlined"
          size="small"
          isPressed={isWriting}
          clickHandler={() => setIsWriting(!isWriting)}
        >
          {t('vyx.admin.BlogSelect.NewComment')}
        </Button>
      </div>
      {isWriting &&
        renderBox(() => {
          // Comes before the box is closed, while it can still be seen whether the person is
          // typing.
          keepFocus();
          setIsWriting(false);
        })}
      {status === 'failed' && (
        <div className="BlogComments__failed" role="alert">
          <TryAgain size="tiny" text={t('vyx.ui.commentsfailed')} error={error} onRetry={loadAgain} />
        </div>
      )}
      <CommentThread
        comments={thread}
        block="BlogComment"
        drawnId={postedId}
        isWithoutFaces
        replyKey="vyx.admin.BlogSelect.Answer"
        deleteKey="vyx.admin.BlogSelect.Delete"
        renderText={(text) => <CommentText comment={text} />}
        renderLikes={({ id, likes }) =>
          likes !== undefined && <CommentLikes kind="CG" commentId={id} count={likes} />
        }
        renderAnswerBox={(id, close, isGone) => renderBox(close, id, isGone)}
        mayDelete={(comment) => isEditing || sameId(comment.userId, userId)}
        onDelete={(comment) =>
          dispatch(
            showAlert({
              message: t('vyx.admin.BlogSelect.deleteComment'),
              onConfirm: () => remove(comment),
            }),
          )
        }
      />
      {!thread.length && status === 'loading' && <Spinner />}
      {!thread.length && status === 'loaded' && !isWriting && (
        <p className="BlogComments__none">{t('vyx.ui.nocomments')}</p>
      )}
    </section>
  );
}

/**
 * Text and picture are stored in one string, which splitPicture takes apart. A stored
 * Nada%|||%undefined, for example, gives the text Nada and no image.
 */
function CommentText({ comment }: { comment: string }) {
  const t = useTranslate();
  const { text, picture } = splitPicture(comment);
  return (
    <>
      {text}
      {picture && (
        <img
          className="BlogComment__picture"
          src={picture}
          alt={t('vyx.blog.commentpicture')}
          loading="lazy"
        />
      )}
    </>
  );
}
