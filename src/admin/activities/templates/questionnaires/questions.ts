import type { TemplateQuestion } from '../templates';

const NOT_CHOSEN = { required: false, form_choices: [] };
const AGREEMENT = '1 = discordo totalmente, 5 = concordo totalmente';
const LETTERS = ['A', 'B', 'C', 'D'];

/** Statements to rate on a scale, followed by an open question. */
export const reaction = (statements: string[], open: string): TemplateQuestion[] => [
  ...statements.map((question, order) => ({
    ...NOT_CHOSEN,
    order,
    question,
    type_answer: 'escala' as const,
    statement: AGREEMENT,
    start_value: 1,
    end_value: 5,
  })),
  { ...NOT_CHOSEN, order: statements.length, question: open, type_answer: 'dissertativa' },
];

/** Placeholder questions for a knowledge test, which the company replaces by its own. */
export const knowledge = (count: number): TemplateQuestion[] =>
  Array.from({ length: count }, (_, order) => ({
    order,
    question: `Pergunta ${order + 1}: escreva aqui o que você quer saber`,
    required: false,
    type_answer: 'multipla_escolha',
    form_choices: LETTERS.map((letter, place) => ({
      order: place,
      choice: `Alternativa ${letter}`,
      is_correct: false,
    })),
  }));
