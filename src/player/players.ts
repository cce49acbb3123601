/*
 * Maps the name of an activity type to the component that plays it, with each player's code split
 * off behind a dynamic import. Types that behave alike point to the same lazy component.
 */
import { type ComponentType, lazy } from 'react';
import type { ActivityPlayerProps } from './contract';

type Player = ComponentType<ActivityPlayerProps>;

/**
 * React.lazy wants a module with a default export, but the players are named exports, so the
 * chosen one is rewrapped as default. Name ties the string to the loaded module's exports, so a
 * misspelled name fails type checking.
 */
const player = <Name extends string>(load: () => Promise<Record<Name, Player>>, name: Name) =>
  lazy(async () => ({ default: (await load())[name] }));

/**
 * These four serve two types each. Creating them once keeps one component identity per player; a
 * separate lazy call per row would make React treat them as different components.
 */
const Quiz = player(() => import('./players/Quiz'), 'Quiz');
const MultipleQuiz = player(() => import('./players/MultipleQuiz'), 'MultipleQuiz');
const Essay = player(() => import('./players/Essay'), 'Essay');
const ExternalActivity = player(() => import('./players/ExternalActivity'), 'ExternalActivity');

/** Every type of activity and its player. A player is loaded when it is first shown; a new type is a new row. */
export const PLAYERS: Record<string, Player> = {
  multipla_escolha: Quiz,
  pesquisaMultiplaEscolha: Quiz,
  multiplas_respostas: MultipleQuiz,
  pesquisaMultiplasRespostas: MultipleQuiz,
  verdadeiro_falso: player(() => import('./players/TrueOrFalse'), 'TrueOrFalse'),
  dissertativa: Essay,
  dissertativaPontuacao: Essay,
  leitura_texto: player(() => import('./players/Reading'), 'Reading'),
  informativo: player(() => import('./players/InfoActivity'), 'InfoActivity'),
  externa: ExternalActivity,
  presencial: ExternalActivity,
  individualGoal: player(() => import('./players/Goal'), 'Goal'),
};
