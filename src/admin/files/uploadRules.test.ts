/*
 * Pins down the pure upload rules with tables of cases: stored names, size limits and accepted
 * extensions. The time is passed in, so generated names can be compared exactly.
 */
import { expect, it } from 'vitest';
import { exceededLimit, isAccepted, storedName } from './uploadRules';

const NOW = 1766480000000;
it.each([
  ['Relatório Final.rev.PNG', {}, `Relatorio_Final_rev_${NOW}.PNG`],
  ['foto.jpg', { fixed: 'trilha_12', convertToFormat: 'png' }, 'trilha_12.png'],
  ['foto.jpg', { fixed: 'capa.png' }, 'capa.jpg'],
  ['a/b c.pdf', {}, `ab_c_${NOW}.pdf`],
  ['aula #3.mp4', {}, `aula_#3_${NOW}.mp4`],
])('%s is stored by a plain name', (name, wishes, stored) => {
  expect(storedName(name, wishes, NOW)).toBe(stored);
});

const file = (megabytes: number, type: string) => ({ size: megabytes * 1024 * 1024, type }) as Blob;
// Sizes are rounded to two decimals before the comparison: 2.004 MB counts as 2 and passes a limit
// of 2, while 2.01 exceeds it. The type picks the limit, and null means none.
it.each([
  [2.004, 'image/png', { image: 2, file: null }, null],
  [2.01, 'image/png', { image: 2, file: null }, 2],
  [50, 'image/png', { image: null, file: 5 }, null],
  [50, 'video/mp4', { image: null, file: 5 }, 5],
])('%d MB of %s', (size, type, limits, exceeded) => {
  expect(exceededLimit(file(size, type), limits)).toBe(exceeded);
});

it('knows an extension in any letter case', () => {
  expect(isAccepted('PHOTO.JPG', ['jpg'])).toBe(true);
  expect(isAccepted('photo.exe', ['jpg'])).toBe(false);
});
