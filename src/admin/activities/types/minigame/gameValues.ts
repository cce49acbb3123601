import { isPlainObject, mapValues, omit, omitBy } from 'es-toolkit';
import { encodeJsonParam } from '~/core/addresses';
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

/** What a game is told, as the form holds it. */
export interface GameValues extends MinigameGameParameters {
  /** what it says by itself, and the same in every language */
  labels?: Record<string, string>;
  labelsLanguage?: Record<string, Record<string, string>>;
}

/** Where a game's schema does not say how many questions it takes. */
const MOST_QUESTIONS: Record<string, number> = { liguepontos: 6 };

export function schemaOf(game: MinigameRecord): GameSchema {
  const schema: GameSchema = readJson(game.json_schema);
  const { questions } = schema.properties ?? {};
  const maxItems = MOST_QUESTIONS[game.minigame_id];
  if (!questions || !maxItems) return schema;
  return { ...schema, properties: { ...schema.properties, questions: { ...questions, maxItems } } };
}

const CHOICES = [1, 2, 3, 4, 5, 6];

/** Choices have ids of their own from the start: an answer may be added to a question that is stored. */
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

/** What is added to the lists of a game. */
export const STARTS: Record<string, () => object> = {
  questions: () => withIds({}, newRowId()),
  correctWords: () => ({ id: newRowId() }),
  incorrectWords: () => ({ id: newRowId() }),
};

/** Parts that are made of the stored questions for every game, whatever it is told. */
const MADE = ['questions', 'correctWords', 'incorrectWords', 'param'] as const;

/** What this game is told, each question and word with an id; what only other games know goes. */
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

/** A game as it comes. */
export const defaultsOf = (game: MinigameRecord, language: string): GameValues =>
  valuesFor({ ...readJson<GameValues>(game.json_data), labels: labelsIn(game, language) }, schemaOf(game));

/** What the service is told: the form's own ids mean nothing to it. */
export function withoutNewIds<Value>(value: Value): Value {
  if (Array.isArray(value)) return value.map(withoutNewIds) as Value;
  if (!isPlainObject(value)) return value;
  const kept = omitBy(value as Record<string, RowId>, (own, field) => isIdField(field) && isNewRow(own));
  return mapValues(kept, withoutNewIds) as Value;
}

/** Questions and choices to be stored beside the game. */
export function gameRows(values: GameValues | undefined): QuestionRow[] {
  if (!values) return [];
  const { minigameQuestions, minigameChoices } = minigameParametersToRows(encodeJsonParam(values));
  // Words belong to all questions, and are stored with the first.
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
