/*
 * Checks the names that files get in the store, from accents, spaces and fixed names to a name
 * without any usable character.
 */
import { expect, it } from 'vitest';
import { storedName } from './storedName';

/**
 * Passed as the current time, so that the unique names are predictable.
 */
const NOW = 1766480000000;
it.each([
  ['Relatório Final.rev.PNG', {}, `Relatorio_Final_rev_${NOW}.PNG`],
  ['foto.jpg', { fixed: 'trilha_12', convertToFormat: 'png' }, 'trilha_12.png'],
  ['foto.jpg', { fixed: 'capa.png' }, 'capa.jpg'],
  ['a/b c.pdf', {}, `ab_c_${NOW}.pdf`],
  ['aula #3.mp4', {}, `aula_3_${NOW}.mp4`],
  ['Relatório Final.rev.PNG', { keepsName: true }, 'Relatorio_Final_rev.PNG'],
  ['表紙.png', { keepsName: true }, `_${NOW}.png`],
])('the file %s gets a name without special characters', (name, wishes, stored) => {
  expect(storedName(name, wishes, NOW)).toBe(stored);
});
