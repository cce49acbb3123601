/*
 * Renders one item of the discussion under an answer: the comment through Post, a WritingForm in
 * its place while it is edited, or both while a reply is written. The `form` state decides which
 * of these is visible, and `send` picks the matching save. A comment with a falsy `status` counts
 * as deleted and vanishes, unless a form is open on it; then a notice replaces the text, and what
 * was typed can still be sent as a comment on the answer.
 */
import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { DeleteDialog } from './ChangeDialogs';
import type { PlacedComment } from './commentTree';
import { Post } from './Post';
import type { WikiQuestion } from './questions';
import { commentOnAnswer, deleteComment, editComment, removeCommentFile, replyToComment } from './saves';
import { useMayOnBoard } from './useMayOnBoard';
import { WritingForm } from './WritingForm';

const BLOCK = 'DirectChannelQuestionBodyQuestionComment';
/**
 * Indentation for one level. In a list 300px wide, depth 3 gives 60px, while depth 5 would give
 * 100px and is held at 30%, which is 90px.
 */
const STEP_PX = 20;

/** A comment on an answer, or a reply to a comment. `depth` sets the indentation. */
export function Comment({ question, comment, depth }: PlacedComment & { question: WikiQuestion }) {
  const t = useTranslate();
  const may = useMayOnBoard(question);
  const [form, setForm] = useState<'edit' | 'reply'>();
  const [isDeleting, setIsDeleting] = useState(false);
  const { wiki_comment_id: id, user_comment_id: authorId, user_comment: author } = comment;
  const isEditing = form === 'edit';
  const isDeleted = !comment.status;
  function send(written: { text: string; files: File[] }) {
    // Checked before the choice between edit and reply, so that text from either form goes to the
    // answer once the comment is gone.
    if (isDeleted) return commentOnAnswer(question, written);
    return isEditing ? editComment(comment, written) : replyToComment(question, comment, written);
  }
  const removeFile = may('removeFile', author?.user_id)
    ? (place: number) => removeCommentFile(comment, place)
    : undefined;

  // Stays below the hooks, because React needs them to run in the same order in each render, also
  // when the comment is deleted later.
  if (isDeleted && !form) return null;
  return (
    <li
      className={`${BLOCK}__CommentAndCommentArea`}
      // Limits the indentation, so that a long discussion leaves room for the text on a phone.
      style={{ paddingLeft: `min(${depth * STEP_PX}px, 30%)` }}
      // A comment deleted while somebody replies to it disappears together with the form, so the focus must
      // go to the answer instead.
      tabIndex={isDeleted ? undefined : -1}
    >
      {isDeleted && (
        <p role="status" className="text-sm">
          {t('vyx.ui.commentgone')}
        </p>
      )}
      {!isEditing && !isDeleted && (
        <Post
          kind="comment"
          wikiId={comment.wiki_id}
          author={author}
          date={comment.last_update_date}
          text={comment.comment}
          files={comment.file_comment}
          removeFile={removeFile}
          onEdit={may('editComment', authorId) ? () => setForm('edit') : undefined}
          onDelete={may('deleteComment') ? () => setIsDeleting(true) : undefined}
          onReply={may('comment') ? () => setForm('reply') : undefined}
        />
      )}
      {form && (
        <div className={`${BLOCK}__CommentsArea`}>
          <WritingForm
            key={form}
            block="DirectChannelCommentBodyQuestion"
            question={question}
            name={`item_${id}`}
            draft={`board_${form}_${id}`}
            {...(isEditing && { text: comment.comment, files: comment.file_comment, removeFile })}
            send={send}
            onClose={() => setForm(undefined)}
          />
        </div>
      )}
      {isDeleting && (
        <DeleteDialog
          text={t('vyx.admin.DirectChannel.DeleteComment')}
          change={() => deleteComment(comment)}
          onClose={() => setIsDeleting(false)}
        />
      )}
    </li>
  );
}
