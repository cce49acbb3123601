/*
 * Serves the questions of form activities, stores people's answers to them, and lets editors
 * change questions and choices. Small lookups build on each other: `formOf` finds the activity
 * from the address, `questionOf` looks inside that form, and `choiceOf` inside that question.
 * Handlers change the objects they get from these in place, so they depend on receiving the stored
 * ones and not copies. Answers are kept apart from the questions, in the record that
 * `formAnswersOf` gives for an attempt.
 */
import { pick } from 'es-toolkit';
import type { FormChoice, FormQuestion } from '../../src/core/questionnaire/questionnaire';
import type { FormChoiceAnswer, FormQuestionAnswer } from '../../src/player/players/form/storedAnswers';
import { type Call, Created, type Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound } from '../kit/refusal';
import { findActivity } from '../world/activities';
import { answerQuestion, findQuestion, formAnswersOf } from '../world/forms';
import { nextId } from '../world/world';
import { findAttempt } from './attempts';

const formOf = ({ instance, param }: Call) => findActivity(instance, param('activityId'));
const questionOf = (call: Call) => findQuestion(formOf(call), call.param('questionId'));
function choiceOf(call: Call) {
  const id = call.param('choiceId');
  // Compares as text because the id from the address is a string. Searching within the question
  // refuses an id that belongs to another question.
  const choice = questionOf(call).form_choices.find(({ form_choice_id }) => String(form_choice_id) === id);
  if (!choice) throw nothingFound();
  return choice;
}
const answersOf = (call: Call) => formAnswersOf(findAttempt(call), formOf(call));

export const forms: Family = {
  people: {
    'GET /api/:customerId/activities/form/:activityId/question': (call) =>
      listOf(formOf(call).form_questions),

    'GET /api/:customerId/activities/form/:activityId/answer/:attemptId/all': (call) =>
      listOf(Object.values(answersOf(call).questions)),
    'GET /api/:customerId/activities/form/:activityId/answer/:attemptId/allChoices': (call) =>
      listOf(Object.values(answersOf(call).choices)),

    'POST /api/:customerId/activities/form/:activityId/answer/:attemptId/question/:questionId': (call) => {
      answerQuestion(answersOf(call), questionOf(call), call.body<Partial<FormQuestionAnswer>>());
      return new Created();
    },
    'POST /api/:customerId/activities/form/:activityId/answer/:attemptId/question/:questionId/choice/:choiceId':
      (call) => {
        // Looks the choice up first, so an unknown id is refused before anything is stored.
        const { form_choice_id: id } = choiceOf(call);
        const { selected = false } = call.body<Partial<FormChoiceAnswer>>();
        // Keyed by choice, so answering again replaces the earlier value. Other choices of the
        // question stay as they are.
        answersOf(call).choices[id] = { form_choice_id: id, selected };
        return new Created();
      },
  },

  editors: {
    'activity/edit': {
      'POST /api/:customerId/activities/form/:activityId/question': (call) => {
        const own = { form_question_id: nextId(call.world), form_choices: [] };
        // `own` comes last, so an id or choices in the body are overridden and a new question
        // starts without choices.
        const question = { ...call.body<FormQuestion>(), ...own };
        formOf(call).form_questions.push(question);
        return new Created(question);
      },
      'PUT /api/:customerId/activities/form/:activityId/question/:questionId': (call) => {
        const question = questionOf(call);
        // Taken before the merge, since the body may hold its own id and choices. `pick` is
        // shallow, so the question gets back the same choices array.
        const kept = pick(question, ['form_question_id', 'form_choices']);
        return Object.assign(question, call.body<Partial<FormQuestion>>(), kept);
      },
      'DELETE /api/:customerId/activities/form/:activityId/question/:questionId': (call) => {
        const question = questionOf(call);
        const form = formOf(call);
        // Compares by identity, so both lookups above have to lead to the same stored question
        // objects.
        form.form_questions = form.form_questions.filter((kept) => kept !== question);
      },
      'GET /api/:customerId/activities/form/:activityId/question/:questionId/choice': (call) =>
        listOf(questionOf(call).form_choices),
      // Adds a choice to a question. The response has no id, because clients load the questions again.
      'POST /api/:customerId/activities/form/:activityId/question/:questionId/choice': (call) => {
        const { form_question_id, form_choices } = questionOf(call);
        const own = { form_question_id, form_choice_id: nextId(call.world) };
        // `form_choices` is the question's own array, so pushing here extends the question.
        form_choices.push({ ...call.body<FormChoice>(), ...own });
        return new Created();
      },
      'PUT /api/:customerId/activities/form/:activityId/question/:questionId/choice/:choiceId': (call) => {
        const choice = choiceOf(call);
        // Restoring both ids keeps the choice tied to its question and to the answers stored under
        // its id.
        const kept = pick(choice, ['form_question_id', 'form_choice_id']);
        Object.assign(choice, call.body<FormChoice>(), kept);
      },
      'DELETE /api/:customerId/activities/form/:activityId/question/:questionId/choice/:choiceId': (call) => {
        const choice = choiceOf(call);
        const question = questionOf(call);
        question.form_choices = question.form_choices.filter((kept) => kept !== choice);
      },
    },
  },
};
