import { isEmptyObject } from 'es-toolkit';
import type { AppThunk } from '~/core/store/store';
import {
  type MinigameQuestion,
  postMinigameChoiceAnswerAsync,
  postMinigameQuestionAnswerAsync,
} from './minigameQuestions';

/** Answers reported by a game: an entry for each choice made, by the choice's id. */
export type MinigameQuestionAnswers = Record<string, unknown> & { total_lives?: number };

const choicesMade = ({ total_lives, ...choices }: MinigameQuestionAnswers) =>
  Object.values(choices) as ({ questionId?: string | number } | null)[];

/** Lives lost by question: the game's own total if it gives one, otherwise one for each choice made. */
export function livesByQuestion(answers: MinigameQuestionAnswers): Map<string, number> {
  const lives = new Map<string, number>();
  for (const entry of choicesMade(answers)) {
    if (entry?.questionId === undefined) continue;
    const id = String(entry.questionId);
    lives.set(id, answers.total_lives || (lives.get(id) ?? 0) + 1);
  }
  return lives;
}

interface AnsweredGame {
  customerId: string;
  activityId: string;
  attemptId: string;
}

/** Stores the lives lost at each question, then each choice made. */
export const postAnswerDetails =
  (
    game: AnsweredGame,
    questions: MinigameQuestion[],
    answers: MinigameQuestionAnswers,
  ): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (isEmptyObject(answers)) return;
    const lives = livesByQuestion(answers);
    await Promise.all(
      [...lives].map(([questionId, total]) =>
        dispatch(postMinigameQuestionAnswerAsync({ ...game, questionId }, total)),
      ),
    );
    await Promise.all(
      questions
        .filter(({ minigame_question_id }) => lives.has(String(minigame_question_id)))
        .flatMap(({ minigame_question_id: questionId = 0, minigame_choices }) =>
          minigame_choices.map(({ minigame_choice_id: id = 0, order }) =>
            dispatch(
              postMinigameChoiceAnswerAsync({ ...game, questionId }, id, {
                selected: Boolean(answers[id]),
                order,
              }),
            ),
          ),
        ),
    );
  };
