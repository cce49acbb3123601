/*
 * Runs one table of module states through the three functions, so each row fixes a track's state,
 * percentage and colour together.
 */
import { expect, test } from 'vitest';
import { completionColor, trackCompletion, trackStatus } from './trackProgress';

// Some rows depend on the order of the rules: `em_andamento` beside `nao_realizado` gives
// `in-progress`, because that rule comes before the one for `expired`. An unknown state such as
// `dispensado` leaves the status undefined and counts as not done, hence 50 percent.
test.each([
  [['aprovado', 'nao_iniciado'], 'in-progress', 50, 'yellow'],
  [['em_andamento', 'nao_realizado'], 'in-progress', 0, 'red'],
  [['aprovado', 'realizado_fora_prazo'], 'out-of-deadline', 100, 'green'],
  [['reprovado', 'nao_realizado'], 'expired', 50, 'yellow'],
  [['concluido', 'aguardando_correcao'], 'completed', 100, 'green'],
  [['aprovado', 'reprovado', 'concluido'], 'completed', 100, 'green'],
  [[null, 'nao_iniciado'], 'not-started', 0, 'red'],
  [[], 'not-started', 0, 'red'],
  [['aprovado', 'dispensado'], undefined, 50, 'yellow'],
])('modules %j make a track %s, %i percent, %s', (modules, status, completion, color) => {
  expect(trackStatus(modules)).toBe(status);
  expect(trackCompletion(modules)).toBe(completion);
  expect(completionColor(completion)).toBe(color);
});
