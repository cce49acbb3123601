/*
 * Loads the stored questions of a minigame and posts the learner's answers to them, first by
 * question and then by choice. The addresses build on each other: the question list, the answer to
 * one question within an attempt, and one choice within that answer. The requests are silent and
 * failures leave as rejected promises, so the calling code has to deal with them.
 */
import { query } from '~/core/requests/queries';
import type { AppThunk } from '~/core/store/store';

type Id = string | number;

/**
 * A question of a minigame. Before the question has an id, `virtual_question_id` connects its choices to it.
 */
export interface MinigameQuestion {
  minigame_question_id?: Id;
  virtual_question_id?: string;
  question: string;
  status: boolean;
  minigame_choices: MinigameChoice[];
}

export interface MinigameChoice {
  minigame_choice_id?: Id;
  minigame_question_id?: Id;
  virtual_question_id?: string;
  choice: string;
  is_correct: boolean;
  /** Counts from 1. */
  order: number;
  feedback: string | null;
  status: boolean;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    minigameQuestions: ListBody<MinigameQuestion>;
  }
}

const questionsOf = (customerId: string, activityId: Id) =>
  `/${customerId}/activities/minigame/${activityId}/question`;

/** Loads the questions for a game that is about to start. The caller reports failures. */
export const loadMinigameQuestionsAsync =
  (customerId: string, activityId: Id): AppThunk<Promise<MinigameQuestion[]>> =>
  async (dispatch) => {
    const url = questionsOf(customerId, activityId);
    const { results } = await dispatch(query<{ results?: MinigameQuestion[] }>({ url }, { silent: true }));
    // An empty or missing list counts as a failure, so a fulfilled promise holds at least one
    // question.
    if (results?.length) return results;
    throw new Error(`Não foi possível carregar as questões do minigame (activityId: ${activityId})`);
  };

interface AnsweredQuestion {
  customerId: string;
  activityId: Id;
  attemptId: Id;
  questionId: Id;
}

const answerOf = ({ customerId, activityId, attemptId, questionId }: AnsweredQuestion) =>
  `${questionsOf(customerId, activityId)}/${questionId}/answer/${attemptId}`;

/**
 * Both kinds of answer go through here. A rejected request is replaced by an error with the text
 * in `failure`, and the first error stays reachable as its `cause`.
 */
const postAnswer =
  (url: string, data: object, failure: string): AppThunk<Promise<unknown>> =>
  async (dispatch) => {
    try {
      // The `await` matters: without it, a rejected request would leave this function without
      // passing through the `catch`.
      return await dispatch(query({ url, method: 'post', data }, { silent: true }));
    } catch (error) {
      throw new Error(failure, { cause: error });
    }
  };

/**
 * If no total is given, one life is sent.
 */
export const postMinigameQuestionAnswerAsync = (question: AnsweredQuestion, total_lives = 1) =>
  postAnswer(
    answerOf(question),
    { total_lives },
    'Não foi possível salvar os detalhes da resposta de uma ou mais questões do minigame',
  );

export const postMinigameChoiceAnswerAsync = (
  question: AnsweredQuestion,
  choiceId: Id,
  { selected = false, order = 1 },
) =>
  postAnswer(
    `${answerOf(question)}/choice/${choiceId}`,
    { selected, order },
    'Não foi possível salvar os detalhes da resposta de uma ou mais alternativas do minigame',
  );
