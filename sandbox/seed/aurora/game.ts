import type { MinigameQuestion } from '../../../src/player/players/games/minigameQuestions';
import type { Activity } from '../../world/activities';

/**
 * Questions for a game. The right choice comes first here, but the game shows the choices in another order.
 */
const QUESTIONS: [question: string, right: string, ...wrong: string[]][] = [
  ['Qual torra deixa o café mais ácido?', 'Clara', 'Média', 'Escura'],
  ['O que o grão faz no primeiro estalo?', 'Abre e cresce', 'Encolhe', 'Esfria'],
  ['Quando se para a torra?', 'Antes do cheiro de queimado', 'Quando há fumaça'],
];

const rows: MinigameQuestion[] = QUESTIONS.map(([question, ...choices], index) => ({
  minigame_question_id: 700 + index,
  question,
  status: true,
  minigame_choices: choices.map((choice, place) => ({
    minigame_choice_id: 7000 + index * 10 + place,
    minigame_question_id: 700 + index,
    choice,
    is_correct: place === 0,
    order: ((place + index) % choices.length) + 1,
    feedback: null,
    status: true,
  })),
}));

/** Adds the questions to activities that are games. */
export const withGame = (activity: Activity): Activity =>
  activity.activity_type.activity_type_id === 'minigame'
    ? {
        ...activity,
        minigame_id: 'liguepontos',
        minigame_questions: rows,
        minigame_answers: [],
        parameters: encodeURIComponent(JSON.stringify({ lives: 3 })),
      }
    : activity;
