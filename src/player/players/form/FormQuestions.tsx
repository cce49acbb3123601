/*
 * Draws a questionnaire's questions in order, each with the component that `KINDS` has for its
 * type. A question of another kind leaves only its separator and never counts as missing, since
 * the learner could not answer it and so could never confirm.
 */
import { sortBy } from 'es-toolkit';
import { type ComponentType, Fragment } from 'react';
import { type FormAnswer, type FormAnswerMap, isAnswered } from '~/core/questionnaire/answers';
import type { FormQuestion } from '~/core/questionnaire/questionnaire';
import { FormActivityAlternative } from './FormActivityAlternative';
import { FormActivityDissertative } from './FormActivityDissertative';
import { FormActivityScale } from './FormActivityScale';
import type { FormQuestionProps } from './FormQuestionBox';
import './FormQuestions.css';

/** The service may know further kinds of questions, which are left out here. */
const KINDS: Partial<Record<string, ComponentType<FormQuestionProps>>> = {
  dissertativa: FormActivityDissertative,
  multipla_escolha: FormActivityAlternative,
  escala: FormActivityScale,
};

/**
 * Sorts a copy by `order`, then by id: places 1, 0, 0 with ids 7, 9, 8 give 8, 9, 7. The confirm
 * step searches in this order as well, so it goes to the topmost missing question.
 */
export const inOrder = (questions: FormQuestion[]) => sortBy(questions, ['order', 'form_question_id']);

/** Whether a required question has no answer. */
export const isMissing = (
  { required, type_answer, form_question_id }: FormQuestion,
  answers: FormAnswerMap,
): boolean => required && type_answer in KINDS && !isAnswered(answers[form_question_id]);

interface FormQuestionsProps {
  questions: FormQuestion[];
  answers: FormAnswerMap;
  isClosed: boolean;
  /** Marks required questions without an answer. */
  showMissing: boolean;
  /**
   * Gets the question's id along with the answer, so one handler serves the whole list.
   */
  onChange: (questionId: number, answer: FormAnswer | undefined) => void;
}

export function FormQuestions(props: FormQuestionsProps) {
  const { questions, answers, isClosed, showMissing, onChange } = props;
  return inOrder(questions).map((question) => {
    const { form_question_id: id, type_answer } = question;
    const Question = KINDS[type_answer];
    return (
      <Fragment key={id}>
        <hr className="Form__question--separator" />
        {Question && (
          <Question
            question={question}
            answer={answers[id]}
            isClosed={isClosed}
            isMissing={showMissing && isMissing(question, answers)}
            onChange={(answer) => onChange(id, answer)}
          />
        )}
      </Fragment>
    );
  });
}
