import { query } from '~/core/http/queries';
import { save, saveRecord } from '~/core/http/saves';
import { defineLoad } from '~/core/loads/defineLoad';
import { clearEntity } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';

type Id = string | number;

/** A question of a minigame. It has no id before it is created; a `virtual_question_id` ties its choices to it until then. */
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
  /** from 1 */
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

export const loadMinigameQuestions = defineLoad({
  entity: 'minigameQuestions',
  request: (customerId: string, activityId: Id) => ({
    url: questionsOf(customerId, activityId),
    shouldCamelizeKeys: false,
  }),
});
export const clearMinigameQuestions = () => clearEntity('minigameQuestions');

/** The questions for a game that is about to start; a failure is the caller's to tell. */
export const loadMinigameQuestionsAsync =
  (customerId: string, activityId: Id): AppThunk<Promise<MinigameQuestion[]>> =>
  async (dispatch) => {
    const url = questionsOf(customerId, activityId);
    const { results } = await dispatch(query<{ results?: MinigameQuestion[] }>({ url }, { silent: true }));
    if (results) return results;
    throw new Error(`Não foi possível carregar as questões do minigame (activityId: ${activityId})`);
  };

export const postOrPutMinigameQuestion = (customerId: string, activityId: Id, question: MinigameQuestion) =>
  saveRecord(questionsOf(customerId, activityId), question.minigame_question_id, question);

export const deleteMinigameQuestion = (customerId: string, activityId: Id, questionId: Id) =>
  save({ url: `${questionsOf(customerId, activityId)}/${questionId}`, method: 'delete' });

const choicesOf = (customerId: string, activityId: Id, questionId: Id) =>
  `${questionsOf(customerId, activityId)}/${questionId}/choice`;

export const postOrPutMinigameChoice = (
  customerId: string,
  activityId: Id,
  choice: MinigameChoice & { minigame_question_id: number },
) =>
  saveRecord(
    choicesOf(customerId, activityId, choice.minigame_question_id),
    choice.minigame_choice_id,
    choice,
  );

export const deleteMinigameChoice = (customerId: string, activityId: Id, questionId: Id, choiceId: Id) =>
  save({ url: `${choicesOf(customerId, activityId, questionId)}/${choiceId}`, method: 'delete' });

interface AnsweredQuestion {
  customerId: string;
  activityId: Id;
  attemptId: Id;
  questionId: Id;
}

const answerOf = ({ customerId, activityId, attemptId, questionId }: AnsweredQuestion) =>
  `${questionsOf(customerId, activityId)}/${questionId}/answer/${attemptId}`;

const postAnswer =
  (url: string, data: object, failure: string): AppThunk<Promise<unknown>> =>
  async (dispatch) => {
    try {
      return await dispatch(query({ url, method: 'post', data }, { silent: true }));
    } catch (error) {
      throw new Error(failure, { cause: error });
    }
  };

/** How many lives a question has cost. */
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
