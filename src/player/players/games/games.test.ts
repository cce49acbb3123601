import { expect, test, vi } from 'vitest';
import { encodeJsonParam, parseJsonParam } from '~/core/addresses/addresses';
import { minigameParametersToRows, minigameRowsToParameters } from './minigameParameters';
import type { MinigameChoice, MinigameQuestion } from './minigameQuestions';
import { livesByQuestion } from './questionAnswers';

const choice = (id: number, text: string, is_correct: boolean, order = id): MinigameChoice => ({
  minigame_choice_id: id,
  choice: text,
  is_correct,
  order,
  feedback: null,
  status: true,
});

const ROWS: MinigameQuestion[] = [
  {
    minigame_question_id: 5,
    question: 'Torra?',
    status: true,
    minigame_choices: [choice(2, 'escura', true), choice(1, 'clara', false)],
  },
];

const rebuilt = (old: object) => parseJsonParam<object>(minigameRowsToParameters(ROWS, encodeJsonParam(old)));

test('a game is told its stored questions in the order of their choices, with its own fields untouched', () => {
  expect(rebuilt({ labels: 'x' })).toMatchObject({
    labels: 'x',
    questions: [{ questionId: 5, choice1: 'clara', choice2: 'escura', correctChoice: 'B', answer: 'clara' }],
    param: {},
  });
  expect(rebuilt({ correctWords: [], incorrectWords: [], param: { speed: 2 } })).toMatchObject({
    correctWords: [{ id: 2, value: 'escura' }],
    incorrectWords: [{ id: 1, value: 'clara' }],
    param: { speed: 2, questionId: 5, sWord: 'escura' },
  });
  vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(minigameRowsToParameters(ROWS, '%')).toBe('%');
});

test.each([
  ['numbered choices', { questions: [{ choice1: 'a' }] }, ['clara false', 'escura true']],
  ['two options', { questions: [{ sLeftOption: 'a', sRightOption: 'b' }] }, ['clara true', 'escura true']],
  ['a typed answer', { questions: [{ answer: 'a' }] }, ['clara true']],
  ['a word', { param: { sEnum: 'x' }, questions: [] }, undefined],
])('a game with %s is read back as it was told', (_, old, expected) => {
  const { minigameChoices, minigameQuestions } = minigameParametersToRows(encodeJsonParam(rebuilt(old)));
  expect(minigameQuestions).toMatchObject([{ minigame_question_id: 5, question: 'Torra?' }]);
  if (expected) expect(minigameChoices.map((row) => `${row.choice} ${row.is_correct}`)).toEqual(expected);
});

test('of a question with six choices, a game is told all, and a save stores them as they were', () => {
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
])('a question costs a life for each choice, or what the game says for all: %s', (total_lives, expected) => {
  const answers = { 12: { questionId: 5 }, 13: { questionId: 5 }, ...(total_lives && { total_lives }) };
  expect(livesByQuestion(answers)).toEqual(new Map([['5', expected]]));
});
