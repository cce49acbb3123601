import { type ReactNode, useId } from 'react';
import type { FormAnswer } from '~/core/questionnaire/answers';
import type { FormQuestion } from '~/core/questionnaire/questionnaire';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/display/classNames';
import { ValidationError } from '~/shell/ui/inputs/ValidationError';
import './FormQuestionBox.css';

export interface FormQuestionProps {
  question: FormQuestion;
  answer: FormAnswer | undefined;
  isClosed: boolean;
  /** The learner tried to confirm without answering this required question. */
  isMissing: boolean;
  /** Undefined removes the answer. */
  onChange: (answer: FormAnswer | undefined) => void;
}

/** ARIA attributes that connect a control with its question and the question's error. */
export interface FormQuestionNaming {
  'aria-labelledby': string;
  'aria-invalid'?: true;
  'aria-describedby'?: string;
}

interface FormQuestionBoxProps extends Pick<FormQuestionProps, 'question' | 'isMissing'> {
  /** Class prefix for this kind of question. */
  block: string;
  markClass: string;
  children: (naming: FormQuestionNaming) => ReactNode;
}

const boxId = ({ form_question_id }: FormQuestion) => `question-${form_question_id}`;

/** Scrolls to a question and focuses its first control. */
export function goToQuestion(question: FormQuestion) {
  const box = document.getElementById(boxId(question));
  box?.querySelector<HTMLElement>('input, textarea')?.focus({ preventScroll: true });
  box?.scrollIntoView?.({ block: 'start' });
}

/** Frame around a question's controls, with a star if an answer is required and a note if it is missing. */
export function FormQuestionBox({ question, isMissing, block, markClass, children }: FormQuestionBoxProps) {
  const t = useTranslate();
  const id = useId();
  const errorId = `${id}-error`;
  return (
    <div
      id={boxId(question)}
      className={classNames(block, 'FormQuestionBox', isMissing && 'FormQuestionBox--missing')}
    >
      <div className={`${block}__Question`} id={id}>
        {question.question}
        {question.required && (
          <span className={markClass} role="img" aria-label={t('vyx.admin.FormEngine.MessageAlertRequired')}>
            *
          </span>
        )}
      </div>
      {children({
        'aria-labelledby': id,
        ...(isMissing && { 'aria-invalid': true, 'aria-describedby': errorId }),
      })}
      <ValidationError id={errorId} meta={{ touched: isMissing, error: t('vyx.ui.answerneeded') }} />
    </div>
  );
}
