import { type ReactNode, useId } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/classNames';
import { ValidationError } from '~/shell/ui/ValidationError';
import type { FormAnswer } from './answers';
import './FormQuestionBox.css';
import type { FormQuestion } from './questionnaire';

/** What every kind of question takes. */
export interface FormQuestionProps {
  question: FormQuestion;
  answer: FormAnswer | undefined;
  isDone: boolean;
  /** the learner wanted to confirm without the answer that it needs */
  isMissing: boolean;
  /** undefined takes the answer back */
  onChange: (answer: FormAnswer | undefined) => void;
}

/** For the controls that answer a question: what names them, and what is wrong with them. */
export interface FormQuestionNaming {
  'aria-labelledby': string;
  'aria-invalid'?: true;
  'aria-describedby'?: string;
}

interface FormQuestionBoxProps extends Pick<FormQuestionProps, 'question' | 'isMissing'> {
  /** style block of the question's kind */
  block: string;
  markClass: string;
  children: (naming: FormQuestionNaming) => ReactNode;
}

const boxId = ({ form_question_id }: FormQuestion) => `question-${form_question_id}`;

/** Leads the learner to a question, with the keyboard at its first control. */
export function goToQuestion(question: FormQuestion) {
  const box = document.getElementById(boxId(question));
  box?.querySelector<HTMLElement>('input, textarea')?.focus({ preventScroll: true });
  box?.scrollIntoView?.({ block: 'start' });
}

/** A question with its mark, its controls and what is still missing. */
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
