/*
 * Checks how stored question rows are written into a game's parameters and read back, and how
 * lives are counted for each question. The fields that the old parameters contain decide the form
 * in which questions are written, so the tests vary those.
 */
import { expect, test, vi } from 'vitest';
import { encodeJsonParam, parseJsonParam } from '~/core/addresses/addresses';
import { minigameParametersToRows, minigameRowsToParameters } from './minigameParameters';
import type { MinigameChoice, MinigameQuestion } from './minigameQuestions';
import { livesByQuestion } from './questionAnswers';

/**
 * The order follows the id unless a test gives another.
 */
const choice = (id: number, text: string, is_correct: boolean, order = id): MinigameChoice => ({
  minigame_choice_id: id,
  choice: text,
  is_correct,
  order,
  feedback: null,
  status: true,
});

/**
 * Choice 1 is right but deleted, and 3 stands before 2, so the expected results show both the
 * filtering and the sorting.
 */
const ROWS: MinigameQuestion[] = [
  {
    minigame_question_id: 5,
    question: 'Torra?',
    status: true,
    minigame_choices: [
      { ...choice(1, 'crua', true), status: false },
      choice(3, 'escura', true),
      choice(2, 'clara', false),
    ],
  },
];

/**
 * Writes `ROWS` into the given old parameters and decodes the result for comparison.
 */
const rebuilt = (old: object) => parseJsonParam<object>(minigameRowsToParameters(ROWS, encodeJsonParam(old)));

test('a game gets its stored questions with their choices in order, but no deleted ones, and keeps its own fields', () => {
  // Without choice 1, 'clara' becomes `choice1` and 'escura' `choice2`, so the right choice has
  // the letter B.
  expect(rebuilt({ labels: 'x' })).toMatchObject({
    labels: 'x',
    questions: [{ questionId: 5, choice1: 'clara', choice2: 'escura', correctChoice: 'B', answer: 'clara' }],
    param: {},
  });
  // Word lists in the old parameters are filled with the right and the wrong choices, and `param`
  // gains the question while its `speed` stays.
  expect(rebuilt({ correctWords: [], incorrectWords: [], param: { speed: 2 } })).toMatchObject({
    correctWords: [{ id: 3, value: 'escura' }],
    incorrectWords: [{ id: 2, value: 'clara' }],
    param: { speed: 2, questionId: 5, sWord: 'escura' },
  });
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // Parameters that can't be decoded come back as they were.
  expect(minigameRowsToParameters(ROWS, '%')).toBe('%');
});

test.each([
  ['numbered choices', { questions: [{ choice1: 'a' }] }, ['clara false', 'escura true']],
  ['two options', { questions: [{ sLeftOption: 'a', sRightOption: 'b' }] }, ['clara true', 'escura true']],
  ['a typed answer', { questions: [{ answer: 'a' }] }, ['clara true']],
  ['a word', { param: { sEnum: 'x' }, questions: [] }, undefined],
])('questions written for a game with %s are read back unchanged', (_, old, expected) => {
  const { minigameChoices, minigameQuestions } = minigameParametersToRows(encodeJsonParam(rebuilt(old)));
  expect(minigameQuestions).toMatchObject([{ minigame_question_id: 5, question: 'Torra?' }]);
  // The row for a word names no expected choices, so only its question is compared.
  if (expected) expect(minigameChoices.map((row) => `${row.choice} ${row.is_correct}`)).toEqual(expected);
});

test('a game gets all six choices of a question, and a save stores them unchanged', () => {
  // Ids and orders run from 1 to 6. '94' is fourth, which gives the letter D below.
  const minigame_choices = ['60', '80', '90', '94', '98', '100'].map((text, index) =>
    choice(index + 1, text, text === '94'),
  );
  const game = minigameRowsToParameters(
    [{ ...ROWS[0]!, minigame_choices }],
    encodeJsonParam({ questions: [{ choice1: '' }] }),
  );
  expect(parseJsonParam(game)).toMatchObject({ questions: [{ correctChoice: 'D', choice6: '100' }] });
  expect(minigameParametersToRows(game).minigameChoices).toMatchObject(minigame_choices);
});

// `sEnum` holds the question's text and `sWord` its only choice, which keeps the id from
// `choice1Id`.
test('a single word becomes a question with one right choice', () => {
  const { minigameQuestions, minigameChoices } = minigameParametersToRows(
    encodeJsonParam({ param: { questionId: 3, sEnum: 'Qual?', choice1Id: 4, sWord: 'moka' } }),
  );
  expect(minigameQuestions).toMatchObject([{ minigame_question_id: 3, question: 'Qual?' }]);
  expect(minigameChoices).toMatchObject([
    { minigame_choice_id: 4, choice: 'moka', is_correct: true, order: 1 },
  ]);
});

test.each([
  [undefined, 2],
  [3, 3],
])('a question costs a life for each choice, unless the game names a number: %s', (total_lives, expected) => {
  // Both entries belong to question 5, which therefore costs 2 lives, or 3 if `total_lives` says
  // so. Spreading undefined adds no key, so in the first case the field is absent.
  const answers = { 12: { questionId: 5 }, 13: { questionId: 5 }, ...(total_lives && { total_lives }) };
  expect(livesByQuestion(answers)).toEqual(new Map([['5', expected]]));
});
