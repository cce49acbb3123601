/*
 * Keeps the questions and answers of minigames on the activity they belong to. The question and
 * answer handlers reach their data through gameOf, which works on the activity named in the path,
 * and questionOf narrows that to one question or refuses the call. People read questions and add
 * answers, while editors change questions and their choices in place, so a later call sees the
 * result.
 */
import type { MinigameChoice, MinigameQuestion } from '../../src/player/players/games/minigameQuestions';
import { type Call, Created, type Family } from '../kit/family';
import { listOf, pageOf } from '../kit/lists';
import { nothingFound } from '../kit/refusal';
import { findActivity } from '../world/activities';
import { MINIGAMES } from '../world/minigames';
import { nextId } from '../world/world';

interface MinigameAnswer {
  user_id: number;
  attempt_id: string;
  question_id: string;
  choice_id?: string;
  total_lives?: number;
  selected?: boolean;
}

interface Game {
  minigame_questions: MinigameQuestion[];
  minigame_answers: MinigameAnswer[];
}

/**
 * Creates both lists on first use, so callers can push or search without a check. It returns the
 * activity object itself, which is why assigning a new list to the result changes the activity.
 */
function gameOf({ instance, param }: Call): Game {
  const activity = findActivity(instance, param('activityId'));
  activity.minigame_questions ??= [];
  activity.minigame_answers ??= [];
  return activity as unknown as Game;
}

function questionOf(call: Call): MinigameQuestion {
  const id = call.param('questionId');
  // Ids are compared as text because the path supplies text: the stored id 12 matches "12".
  const question = gameOf(call).minigame_questions.find((row) => String(row.minigame_question_id) === id);
  if (!question) throw nothingFound();
  return question;
}

/**
 * Builds a new array, so the caller must assign it back. An unknown id removes nothing and raises
 * no refusal.
 */
const without = <Row>(rows: Row[], id: string, key: keyof Row) =>
  rows.filter((row) => String(row[key]) !== id);

function keepAnswer(call: Call) {
  const { person, param } = call;
  // Called only for its refusal: an answer to an unknown question stops here, before anything is
  // stored.
  questionOf(call);
  // Each call appends a row, so repeated answers within one attempt are all kept. The path's
  // choice is added only on the route that has one.
  gameOf(call).minigame_answers.push({
    user_id: person.user_id,
    attempt_id: param('attemptId'),
    question_id: param('questionId'),
    ...(param('choiceId') && { choice_id: param('choiceId') }),
    ...call.body<object>(),
  });
  return new Created();
}

const QUESTIONS = '/api/:customerId/activities/minigame/:activityId/question';

export const minigames: Family = {
  people: {
    [`GET ${QUESTIONS}`]: (call) => listOf(gameOf(call).minigame_questions),
    [`POST ${QUESTIONS}/:questionId/answer/:attemptId`]: keepAnswer,
    [`POST ${QUESTIONS}/:questionId/answer/:attemptId/choice/:choiceId`]: keepAnswer,
  },
  editors: {
    'activity/edit': {
      'GET /api/:customerId/minigames': ({ query }) => pageOf(MINIGAMES, query, ['description']),
      [`POST ${QUESTIONS}`](call) {
        const minigame_question_id = nextId(call.world);
        const { question, status } = call.body<MinigameQuestion>();
        // The empty list lets the choice routes push and search at once.
        const row = { minigame_question_id, question, status, minigame_choices: [] };
        gameOf(call).minigame_questions.push(row);
        return new Created({ minigame_question_id });
      },
      [`PUT ${QUESTIONS}/:questionId`]: (call) => {
        const { question, status } = call.body<MinigameQuestion>();
        // Copies just these two fields, so the id and choices survive. A field absent from the
        // body becomes undefined, so callers send both.
        Object.assign(questionOf(call), { question, status });
      },
      [`DELETE ${QUESTIONS}/:questionId`](call) {
        const game = gameOf(call);
        game.minigame_questions = without(
          game.minigame_questions,
          call.param('questionId'),
          'minigame_question_id',
        );
      },
      [`POST ${QUESTIONS}/:questionId/choice`](call) {
        const minigame_choice_id = nextId(call.world);
        // The new id comes after the spread, so an id in the body can't replace it.
        questionOf(call).minigame_choices.push({ ...call.body<MinigameChoice>(), minigame_choice_id });
        return new Created({ minigame_choice_id });
      },
      [`PUT ${QUESTIONS}/:questionId/choice/:choiceId`](call) {
        const choice = questionOf(call).minigame_choices.find(
          ({ minigame_choice_id }) => String(minigame_choice_id) === call.param('choiceId'),
        );
        if (!choice) throw nothingFound();
        // Merges the body: fields it leaves out keep their values.
        Object.assign(choice, call.body<MinigameChoice>());
      },
      [`DELETE ${QUESTIONS}/:questionId/choice/:choiceId`](call) {
        const question = questionOf(call);
        question.minigame_choices = without(
          question.minigame_choices,
          call.param('choiceId'),
          'minigame_choice_id',
        );
      },
    },
  },
};
