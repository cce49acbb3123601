import { isPlainObject, mapValues, omit, omitBy } from 'es-toolkit';
import { encodeJsonParam } from '~/core/addresses/addresses';
import type { StoreState } from '~/core/store/store';
import { PT_BR } from '~/core/translation/languages';
import { selectUser } from '~/core/user/user';
import {
  type GameQuestion,
  type MinigameGameParameters,
  minigameParametersToRows,
} from '~/player/players/games/minigameParameters';
import { isNewRow, newRowId, type QuestionRow, type RowId } from '../../questions/questionRows';
import { type GameSchema, isIdField, ownFields } from './gameSchema';
import { type MinigameRecord, readJson } from './minigames';

/** The parameters of a game, as the form holds them. */
export interface GameValues extends MinigameGameParameters {
  /** texts in the game, for languages that `labelsLanguage` doesn't contain */
  labels?: Record<string, string>;
  labelsLanguage?: Record<string, Record<string, string>>;
}

/** Largest number of questions, for games whose schema lacks that limit. */
const MOST_QUESTIONS: Record<string, number> = { liguepontos: 6 };

export function schemaOf(game: MinigameRecord): GameSchema {
  const schema: GameSchema = readJson(game.json_schema);
  const { questions } = schema.properties ?? {};
  const maxItems = MOST_QUESTIONS[game.minigame_id];
  if (!questions || !maxItems) return schema;
  return { ...schema, properties: { ...schema.properties, questions: { ...questions, maxItems } } };
}

const CHOICES = [1, 2, 3, 4, 5, 6];

/** Gives all options an id, even unused ones, since people may add an option to a stored question. */
const withIds = (question: GameQuestion, questionId: RowId): GameQuestion => ({
  ...question,
  questionId,
  ...Object.fromEntries(
    CHOICES.map((place) => [
      `choice${place}Id`,
      question[`choice${place}Id`] ?? newRowId(`${questionId}-${place}`),
    ]),
  ),
});

/** Start values of the questions and words that people add to a game. */
export const STARTS: Record<string, () => object> = {
  questions: () => withIds({}, newRowId()),
  correctWords: () => ({ id: newRowId() }),
  incorrectWords: () => ({ id: newRowId() }),
};

/** Names of the parameters that are made from the stored questions, even for games that don't use them. */
const MADE = ['questions', 'correctWords', 'incorrectWords', 'param'] as const;

/** Drops parameters that this game does not use, and gives each question and word an id. */
export function valuesFor(given: GameValues, { properties }: GameSchema): GameValues {
  const values: GameValues = omit(given, properties ? MADE.filter((name) => !properties[name]) : []);
  const { questions, param } = values;
  const wordsIn = (name: 'correctWords' | 'incorrectWords') =>
    values[name] && {
      [name]: values[name].map((word, index) => ({ ...word, id: word.id ?? newRowId(`${name}-${index}`) })),
    };
  return {
    ...values,
    ...(questions && {
      questions: questions.map((question, index) =>
        withIds(
          ownFields(question, properties?.questions?.items),
          question.questionId ?? newRowId(`${index}`),
        ),
      ),
    }),
    ...wordsIn('correctWords'),
    ...wordsIn('incorrectWords'),
    ...(param && {
      param: {
        ...param,
        questionId: param.questionId ?? newRowId('param'),
        choice1Id: param.choice1Id ?? newRowId('word'),
      },
    }),
  };
}

export const labelsIn = (game: MinigameRecord, language: string) => {
  const { labels, labelsLanguage } = readJson<GameValues>(game.json_data);
  return labelsLanguage?.[language] ?? labels;
};

export const selectLanguage = (state: StoreState) => selectUser(state).languageId?.trim() || PT_BR;

/** The default parameters of a game. */
export const defaultsOf = (game: MinigameRecord, language: string): GameValues =>
  valuesFor({ ...readJson<GameValues>(game.json_data), labels: labelsIn(game, language) }, schemaOf(game));

/** Removes temporary ids, which the service does not know. */
export function withoutNewIds<Value>(value: Value): Value {
  if (Array.isArray(value)) return value.map(withoutNewIds) as Value;
  if (!isPlainObject(value)) return value;
  const kept = omitBy(value as Record<string, RowId>, (own, field) => isIdField(field) && isNewRow(own));
  return mapValues(kept, withoutNewIds) as Value;
}

/** The game's questions and options as rows to store. */
export function gameRows(values: GameValues | undefined): QuestionRow[] {
  if (!values) return [];
  const { minigameQuestions, minigameChoices } = minigameParametersToRows(encodeJsonParam(values));
  // The words of a game are the same for all its questions, so store them with the first question only.
  const seen = new Set<RowId>();
  return minigameQuestions.map(({ minigame_question_id: id, virtual_question_id, ...fields }) => {
    const more = { virtual_question_id };
    const choices = minigameChoices.filter(
      (choice) => choice.virtual_question_id === virtual_question_id && !seen.has(choice.minigame_choice_id),
    );
    return {
      id,
      fields,
      more,
      choices: choices.map(
        ({ minigame_choice_id, minigame_question_id, virtual_question_id: _, ...choice }) => {
          seen.add(minigame_choice_id);
          return { id: minigame_choice_id, fields: choice, more };
        },
      ),
    };
  });
}
