import { defineLoad } from '~/core/loads/defineLoad';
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
    const rows = selectResults(state, 'minigameQuestions').map((question) => ({
      ...question,
      minigame_choices: question.minigame_choices.filter(({ status }) => status),
    }));
    const values = readJson<GameValues>(minigameRowsToParameters(rows, activity.parameters ?? ''));
    const game = selectMinigame(state, activity.minigame_id);
    if (!game) return { ...activity, game: values };
    const labels = { ...labelsIn(game, selectLanguage(state)), ...values.labels };
    return { ...activity, game: valuesFor({ ...values, labels }, schemaOf(game)) };
  },
  rowsOf: ({ game }) => gameRows(game),
  // Games know one right answer, even if a save has failed between two and left both of them right, or none.
  asStored(rows, state) {
    const stored = selectResults(state, 'minigameQuestions').flatMap((question) => question.minigame_choices);
    const isCorrect = new Map(stored.map((choice) => [String(choice.minigame_choice_id), choice.is_correct]));
    return rows.map((row) => ({
      ...row,
      choices: row.choices?.map(({ id, ...choice }) => ({
        ...choice,
        id,
        fields: { ...choice.fields, is_correct: isCorrect.get(String(id)) ?? choice.fields.is_correct },
      })),
    }));
  },
};
