/*
 * Loads a learner's stored answers into two entity lists, one with text and scale answers and one
 * with choices. The selector joins both lists with the questions into one map by question id. The
 * clear functions empty the same two lists.
 */
import { createSelector } from '@reduxjs/toolkit';
import type { FormAnswerMap } from '~/core/questionnaire/answers';
import {
  answersAddress,
  type FormQuestion,
  type Id,
  selectFormQuestions,
} from '~/core/questionnaire/questionnaire';
import { defineLoad } from '~/core/requests/defineLoad';
import { clearEntity, selectResults } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';

/**
 * The question's type decides which value counts: `scale_answer` for 'escala',
 * `dissertative_answer` for types other than 'multipla_escolha'.
 */
export interface FormQuestionAnswer {
  form_question_id: number;
  dissertative_answer?: string | null;
  scale_answer?: number | null;
}

export interface FormChoiceAnswer {
  form_choice_id: number;
  selected: boolean;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    formQuestionAnswer: ListBody<FormQuestionAnswer>;
    formChoiceAnswer: ListBody<FormChoiceAnswer>;
  }
}

export const loadFormQuestionAnswers = defineLoad({
  entity: 'formQuestionAnswer',
  // Keys stay in snake_case, because the row types and the selector read names such as
  // `form_question_id`.
  request: (customerId: Id, activityId: Id, attemptId: Id) => ({
    url: `${answersAddress(customerId, activityId, attemptId)}/all`,
    shouldCamelizeKeys: false,
    disableErrorMessage: true,
  }),
});

export const loadFormChoiceAnswers = defineLoad({
  entity: 'formChoiceAnswer',
  request: (customerId: Id, activityId: Id, attemptId: Id) => ({
    url: `${answersAddress(customerId, activityId, attemptId)}/allChoices`,
    shouldCamelizeKeys: false,
    disableErrorMessage: true,
  }),
});

export const clearFormQuestionAnswers = () => clearEntity('formQuestionAnswer');
export const clearFormChoiceAnswers = () => clearEntity('formChoiceAnswer');
const selectFormQuestionAnswers = (state: StoreState) => selectResults(state, 'formQuestionAnswer');
const selectFormChoiceAnswers = (state: StoreState) => selectResults(state, 'formChoiceAnswer');

/** The learner's stored answers, in the form in which new ones are entered. */
export const selectStoredAnswers = createSelector(
  [selectFormQuestions, selectFormQuestionAnswers, selectFormChoiceAnswers],
  (questions, answers, ticked): FormAnswerMap => {
    // A choice without a row counts as not selected.
    const isSelected = (choiceId: number) =>
      ticked.some(({ form_choice_id, selected }) => form_choice_id === choiceId && selected);
    const answerTo = ({ form_question_id, type_answer, form_choices }: FormQuestion) => {
      if (type_answer === 'multipla_escolha') {
        // Lists unticked choices, too: if only choice 2 of 1 and 2 is stored as selected, the
        // result is false for 1 and true for 2.
        return form_choices.map(({ form_choice_id: id }) => ({
          form_choice_id: id,
          isSelected: isSelected(id),
        }));
      }
      const stored = answers.find((answer) => answer.form_question_id === form_question_id);
      // `??` turns null or a missing row into undefined, but keeps a scale answer of 0, which `||`
      // would lose.
      return (type_answer === 'escala' ? stored?.scale_answer : stored?.dissertative_answer) ?? undefined;
    };
    return Object.fromEntries(questions.map((question) => [question.form_question_id, answerTo(question)]));
  },
);
