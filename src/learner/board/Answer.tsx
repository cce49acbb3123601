/*
 * Shows the answer to a board question, with its comments below and the forms for editing and
 * commenting. A single state decides which form is open: the edit form takes the place of the
 * answer, while the comment form appears under it. Rights decide which callbacks `Post` receives;
 * without a right, the callback is undefined. Edits and comments are sent by their forms, and a
 * deletion has to be confirmed in a dialog first.
 */
import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { DeleteDialog } from './ChangeDialogs';
import { Comment } from './Comment';
import { commentTree } from './commentTree';
import { Post } from './Post';
import type { WikiQuestion } from './questions';
import { commentOnAnswer, deleteAnswer, removeAnswerFile, saveAnswer } from './saves';
import { useMayOnBoard } from './useMayOnBoard';
import { WritingForm } from './WritingForm';

const BLOCK = 'DirectChannelQuestionBodyQuestionAnswer';
const FORM = 'DirectChannelQuestionBodyQuestion';

export function Answer({ question }: { question: WikiQuestion }) {
  const t = useTranslate();
  const may = useMayOnBoard(question);
  // One value for both forms, so they can never be open together. Undefined means that neither is
  // open.
  const [form, setForm] = useState<'edit' | 'comment'>();
  const [isDeleting, setIsDeleting] = useState(false);
  const { wiki_id: id, user_answer: author } = question;
  // A question without an answer gives an empty string, so the post and the edit form both get a
  // text.
  const answer = question.answer ?? '';
  const comments = commentTree(question.wiki_comments);
  // Shared by the post and the edit form, so files can be removed in either place. The right is
  // asked for with the author's id, unlike those to delete or to comment.
  const removeFile = may('removeFile', author?.user_id)
    ? (place: number) => removeAnswerFile(question, place)
    : undefined;
  // What both forms have in common. Each adds its own `send` and draft key: for question 7 these
  // are `board_edit_answer_7` and `board_answer_7`, so a half-written comment doesn't turn up in
  // the edit form.
  const formProps = { question, block: FORM, name: `item_${id}`, onClose: () => setForm(undefined) };

  return (
    <div className={`${BLOCK}__AnswerAndCommentArea`} tabIndex={-1}>
      {form !== 'edit' && (
        <Post
          kind="answer"
          wikiId={id}
          author={author}
          date={question.last_update_date}
          text={answer}
          files={question.file_answer}
          removeFile={removeFile}
          onEdit={may('editAnswer', author?.user_id) ? () => setForm('edit') : undefined}
          onDelete={may('deleteAnswer') ? () => setIsDeleting(true) : undefined}
          onReply={may('comment') ? () => setForm('comment') : undefined}
        />
      )}
      <div className={`${BLOCK}__CommentsArea`}>
        {form === 'edit' && (
          <WritingForm
            {...formProps}
            draft={`board_edit_answer_${id}`}
            text={answer}
            files={question.file_answer}
            removeFile={removeFile}
            visibility={question.status_id}
            send={(written) => saveAnswer(question, written)}
          />
        )}
        {form === 'comment' && (
          <WritingForm
            {...formProps}
            // If another person answers first, the text that was typed as an answer appears here, to be sent
            // as a comment.
            draft={`board_answer_${id}`}
            send={(written) => commentOnAnswer(question, written)}
          />
        )}
        {comments.length > 0 && (
          <ul className="DirectChannelQuestionBody__Comments">
            {comments.map((placed) => (
              <Comment key={placed.comment.wiki_comment_id} question={question} {...placed} />
            ))}
          </ul>
        )}
      </div>
      {isDeleting && (
        <DeleteDialog
          text={t('vyx.admin.DirectChannel.DeleteAnswer')}
          change={() => deleteAnswer(question)}
          onClose={() => setIsDeleting(false)}
        />
      )}
    </div>
  );
}
