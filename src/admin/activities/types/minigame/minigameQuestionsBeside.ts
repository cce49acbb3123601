import { defineLoad } from '~/core/requests/defineLoad';
import { selectResults } from '~/core/store/entities';
import { minigameRowsToParameters } from '~/player/players/games/minigameParameters';
import type { QuestionsBeside } from '../../questions/questionsBeside';
import { type GameValues, gameRows, labelsIn, schemaOf, selectLanguage, valuesFor } from './gameValues';
import { readJson, selectMinigame } from './minigames';

const loadQuestions = defineLoad({
  entity: 'minigameQuestions',
  request: (customerId: string, activityId: string) => ({
    url: `/${customerId}/activities/minigame/${activityId}/question`,
    shouldCamelizeKeys: false,
    shouldUseOfflineData: false,
  }),
});

export const questionsOfMinigame: QuestionsBeside = {
  kind: 'minigame',
  part: {
    entity: 'minigameQuestions',
    load: (customerId, { activityId }) => (activityId ? loadQuestions(customerId, activityId) : undefined),
  },
  read(activity, state) {
    const game = selectMinigame(state, activity.minigame_id);
    // If the service no longer offers the game, nothing tells which questions and settings it has. Leave its
    // parameters as they are.
    if (!game) return activity;
    const rows = selectResults(state, 'minigameQuestions');
    const values = readJson<GameValues>(minigameRowsToParameters(rows, activity.parameters ?? ''));
    const labels = { ...labelsIn(game, selectLanguage(state)), ...values.labels };
    return { ...activity, game: valuesFor({ ...values, labels }, schemaOf(game)) };
  },
  rowsOf: ({ game }) => game && gameRows(game),
  asStored(rows, state) {
    const stored = selectResults(state, 'minigameQuestions');
    const choices = stored.flatMap((question) => question.minigame_choices);
    const isCorrect = new Map(
      choices.map((choice) => [String(choice.minigame_choice_id), choice.is_correct]),
    );
    // A save that failed halfway may have left a question with two right options or none. The form corrects
    // that, so compare with what is really stored.
    const mended = rows.map((row) => ({
      ...row,
      choices: row.choices?.map(({ id, fields, ...choice }) => ({
        ...choice,
        id,
        fields: { ...fields, is_correct: isCorrect.get(String(id)) ?? fields.is_correct },
      })),
    }));
    if (rows.length > 0) return mended;
    // The stored game may no longer be offered. Its questions can't be read then, but must be deleted when
    // another game replaces it.
    return stored.map(({ minigame_question_id: id }) => ({ id, fields: {} }));
  },
};
