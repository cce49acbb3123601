import { range, sortBy } from 'es-toolkit';
import { encodeJsonParam, parseJsonParam } from '~/core/addresses/addresses';
import { logFailure } from '~/core/log';
import type { MinigameChoice, MinigameQuestion } from './minigameQuestions';

type Id = string | number;

interface Word {
  id?: Id;
  value: string;
}

/**
 * A question in a game's parameters. Choices are numbered from 1: `choice1`, `choice1Id`, `correct1` and so
 * on.
 */
export interface GameQuestion {
  questionId?: Id;
  question?: string;
  correctChoice?: string;
  feedback?: Record<string, string | null>[] | null;
  /** Only in games whose questions have a left and a right option. */
  sLeftOption?: string;
  sRightOption?: string;
  /** Only in games that expect a typed answer. */
  answer?: string;
  [numbered: string]: unknown;
}

/** Parameters that a game gets at its start. Other fields pass through unchanged. */
export interface MinigameGameParameters {
  questions?: GameQuestion[];
  correctWords?: Word[];
  incorrectWords?: Word[];
  /** Only in games with a single question, answered with a word. */
  param?: { questionId?: Id; sEnum?: string; choice1Id?: Id; sWord?: string };
  [own: string]: unknown;
}

const LETTERS = ['A', 'B', 'C', 'D', 'E', 'F'];
/** Games expect the fields of this many choices, even if fewer are stored. */
const FEWEST_CHOICES = 3;

type Form = (choices: (MinigameChoice | undefined)[]) => GameQuestion;

const numbered: Form = (choices) => {
  const places = range(1, 1 + Math.max(FEWEST_CHOICES, choices.length));
  const fields = places.flatMap((place) => {
    const choice = choices[place - 1];
    return [
      [`choice${place}Id`, choice?.minigame_choice_id],
      [`choice${place}`, choice?.choice],
      [`correct${place}`, choice?.is_correct],
    ];
  });
  const feedbacks = places.map((place) => [`feedback${place}`, choices[place - 1]?.feedback]);
  return {
    ...Object.fromEntries(fields),
    correctChoice: LETTERS[choices.findIndex((choice) => choice?.is_correct)] ?? 'C',
    feedback: feedbacks.some(([, text]) => text) ? [Object.fromEntries(feedbacks)] : null,
  };
};
const twoOptions: Form = ([left, right]) => ({
  choice1Id: left?.minigame_choice_id,
  choice2Id: right?.minigame_choice_id,
  sLeftOption: left?.choice,
  sRightOption: right?.choice,
});
const typedAnswer: Form = ([choice]) => ({ choice1Id: choice?.minigame_choice_id, answer: choice?.choice });

/** Formats in which games expect a question's choices, each with the field that identifies the format. */
const FORMS: [sign: string, form: Form][] = [
  ['choice1', numbered],
  ['sLeftOption', twoOptions],
  ['answer', typedAnswer],
];

/**
 * Finds the formats in which a game's questions contain their choices; all formats if there are no questions.
 * A choice in two formats would be read as two choices.
 */
function formsOf(questions: GameQuestion[] = []): Form[] {
  const used = FORMS.filter(([sign]) => questions.some((question) => question[sign] !== undefined));
  return (used.length ? used : FORMS).map(([, form]) => form);
}

const wordOf = ({ minigame_choice_id, choice }: MinigameChoice): Word => ({
  id: minigame_choice_id,
  value: choice,
});

function rebuild(rows: MinigameQuestion[], old: MinigameGameParameters): MinigameGameParameters {
  const forms = formsOf(old.questions);
  const hasWords = old.correctWords && old.incorrectWords;
  const words = hasWords ? rows.flatMap(({ minigame_choices }) => minigame_choices) : [];
  const [first] = rows;
  const [word] = first?.minigame_choices ?? [];
  return {
    ...old,
    questions: rows.map(({ minigame_question_id, question, minigame_choices }) => {
      const choices = sortBy(minigame_choices, ['order']);
      return Object.assign(
        { questionId: minigame_question_id, question },
        ...forms.map((form) => form(choices)),
      );
    }),
    correctWords: words.filter(({ is_correct }) => is_correct).map(wordOf),
    incorrectWords: words.filter(({ is_correct }) => !is_correct).map(wordOf),
    param: old.param
      ? {
          ...old.param,
          questionId: first?.minigame_question_id,
          sEnum: first?.question,
          choice1Id: word?.minigame_choice_id,
          sWord: word?.choice,
        }
      : {},
  };
}

/** Replaces the questions in a game's parameters by the stored ones, without deleted choices. */
export function minigameRowsToParameters(stored: MinigameQuestion[], parameters: string): string {
  if (stored.length === 0) return parameters;
  const rows = stored.map((question) => ({
    ...question,
    minigame_choices: question.minigame_choices.filter(({ status }) => status),
  }));
  try {
    return encodeJsonParam(rebuild(rows, parseJsonParam<MinigameGameParameters>(parameters)));
  } catch (error) {
    logFailure(error);
    return parameters;
  }
}

type ChoiceOfGame = Pick<MinigameChoice, 'minigame_choice_id' | 'choice' | 'is_correct'> &
  Partial<Pick<MinigameChoice, 'order' | 'feedback'>>;

/** Choices without a text are left out. All other choices keep their numbers. */
const numberedChoices = (question: GameQuestion): ChoiceOfGame[] =>
  range(1, 1 + Object.keys(question).length)
    .filter((place) => question[`choice${place}`])
    .map((place) => ({
      minigame_choice_id: question[`choice${place}Id`] as Id | undefined,
      choice: String(question[`choice${place}`]),
      feedback: question.feedback?.[0]?.[`feedback${place}`] ?? null,
      is_correct:
        question[`correct${place}`] === true || question.correctChoice === (LETTERS[place - 1] ?? null),
      order: place,
    }));

function otherChoices({ choice1Id, choice2Id, sLeftOption, sRightOption, answer }: GameQuestion) {
  const correct = (id: unknown, choice: string): ChoiceOfGame => ({
    minigame_choice_id: id as Id | undefined,
    choice,
    is_correct: true,
  });
  return [
    ...(sLeftOption && sRightOption
      ? [correct(choice1Id, sLeftOption), correct(choice2Id, sRightOption)]
      : []),
    ...(answer ? [correct(choice1Id, answer)] : []),
  ];
}

function wordChoices({ correctWords = [], incorrectWords = [] }: MinigameGameParameters): ChoiceOfGame[] {
  const read =
    (is_correct: boolean) =>
    ({ id, value }: Word) => ({ minigame_choice_id: id, choice: value, is_correct });
  return [...correctWords.map(read(true)), ...incorrectWords.map(read(false))].map((choice, index) => ({
    ...choice,
    order: index + 1,
  }));
}

/** Reads the question of a game that has only one, answered with a word. */
function singleQuestion({ param }: MinigameGameParameters): GameQuestion[] {
  if (!param?.sEnum) return [];
  return [
    {
      questionId: param.questionId,
      question: param.sEnum,
      choice1Id: param.choice1Id,
      answer: param.sWord,
    },
  ];
}

/** Reads the questions and choices to be stored from a game's parameters. */
export function minigameParametersToRows(parameters: string): {
  minigameQuestions: Omit<MinigameQuestion, 'minigame_choices'>[];
  minigameChoices: MinigameChoice[];
} {
  const minigameQuestions: Omit<MinigameQuestion, 'minigame_choices'>[] = [];
  const minigameChoices: MinigameChoice[] = [];
  try {
    const game = parseJsonParam<MinigameGameParameters>(parameters);
    const words = game.questions?.length ? wordChoices(game) : [];
    const questions = game.questions?.length ? game.questions : singleQuestion(game);
    for (const [index, question] of questions.entries()) {
      const ids = { minigame_question_id: question.questionId, virtual_question_id: crypto.randomUUID() };
      minigameQuestions.push({ ...ids, question: question.question || 'Enunciado', status: true });
      for (const choice of [...numberedChoices(question), ...words, ...otherChoices(question)])
        minigameChoices.push({ order: index + 1, feedback: null, ...choice, ...ids, status: true });
    }
  } catch (error) {
    logFailure(error);
  }
  return { minigameQuestions, minigameChoices };
}
