/*
 * Draws one entry of the board: its header, the question with its files, the button or form for
 * answering, and the answer once there is one. Two local flags open the form and the dialog for
 * deletion, while the rights come from useMayOnBoard and are asked again in each render. The reply
 * button can therefore disappear while an open form stays, and that form then sends its text by
 * another route.
 */
import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Answer } from './Answer';
import { Attachments } from './Attachments';
import { DeleteDialog } from './ChangeDialogs';
import './Question.css';
import { QuestionHeader } from './QuestionHeader';
import { VISIBILITY, type WikiQuestion } from './questions';
import { commentOnAnswer, deleteQuestion, saveAnswer } from './saves';
import { useMayOnBoard } from './useMayOnBoard';
import { WritingForm } from './WritingForm';

const BLOCK = 'DirectChannelQuestionBody';

/** A question with its answer and comments, or with the form to answer it. */
export function Question({ question }: { question: WikiQuestion }) {
  const t = useTranslate();
  const may = useMayOnBoard(question);
  // Once set, this keeps the form open until WritingForm calls `onClose`, whatever happens to the
  // right to answer. If the form depended on that right too, an answer from somebody else would
  // close it in the middle of typing.
  const [isAnswering, setIsAnswering] = useState(false);
  // Only opens the dialog. `deleteQuestion` is handed over inside a function, so nothing is
  // deleted until DeleteDialog calls it.
  const [isDeleting, setIsDeleting] = useState(false);
  const { wiki_id: id } = question;

  // WritingForm searches upwards for `[tabindex="-1"]` to find what to focus and scroll to after
  // closing. Without the attribute on this item, the search would go on to the section around the
  // whole list.
  return (
    <li className="DirectChannelQuestion" tabIndex={-1}>
      <QuestionHeader question={question} />
      <div className={BLOCK}>
        <div className={`${BLOCK}__Question`}>
          <div className={`${BLOCK}__QuestionHeader`}>
            <h2>{question.question}</h2>
            {may('deleteQuestion') && (
              <div className={`${BLOCK}__DeleteQuestion`}>
                <Button
                  customClass={`${BLOCK}__DeleteQuestionButton`}
                  look="plain"
                  size="small"
                  icon="trash-alt"
                  label={`${t('vyx.admin.DirectChannel.Delete')}: ${question.question}`}
                  clickHandler={() => setIsDeleting(true)}
                >
                  {t('vyx.admin.DirectChannel.Delete')}
                </Button>
              </div>
            )}
          </div>
          <div className={`${BLOCK}__QuestionFiles`}>
            <Attachments
              files={question.file}
              block={`${BLOCK}__QuestionFiles__AnswerAreaFile`}
              link={`${BLOCK}__QuestionFile`}
            />
          </div>
        </div>
        {may('answer') && !isAnswering && (
          <div className={`${BLOCK}__Answer`}>
            <Button
              customClass={`${BLOCK}__AnswerFile`}
              look="outlined"
              size="small"
              icon="reply"
              label={`${t('vyx.admin.DirectChannel.Reply')}: ${question.question}`}
              clickHandler={() => setIsAnswering(true)}
            >
              {t('vyx.admin.DirectChannel.Reply')}
            </Button>
          </div>
        )}
        {isAnswering && (
          <WritingForm
            block={`${BLOCK}Question`}
            question={question}
            name={`item_${id}`}
            draft={`board_answer_${id}`}
            onClose={() => setIsAnswering(false)}
            // If another person answers first, the text typed here becomes a comment on that answer.
            {...(may('answer')
              ? {
                  files: question.file_answer,
                  visibility: question.status_id ?? VISIBILITY.ASKER,
                  // `written` includes the visibility chosen in the form, which offers that choice
                  // only because `visibility` is passed here. The other branch passes neither
                  // visibility nor files, but the draft key is the same for both, so the typed
                  // text survives the switch.
                  send: (written) => saveAnswer(question, written),
                }
              : { send: (written) => commentOnAnswer(question, written) })}
          />
        )}
        {question.answer && <Answer question={question} />}
      </div>
      {isDeleting && (
        <DeleteDialog
          text={t('vyx.admin.DirectChannel.DeleteQuestion')}
          change={() => deleteQuestion(question)}
          onClose={() => setIsDeleting(false)}
        />
      )}
    </li>
  );
}
