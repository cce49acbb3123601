import { expect, test } from 'vitest';
import { codeOf, namesOf, textsOf } from './names';

test('a name that is missing in a language is the Portuguese one', () => {
  const names = namesOf([{ language_id: 'pt-BR', text: 'Centro de custo' }]);
  expect(textsOf({ ...names, 'en-US': ' Cost centre ' })).toEqual([
    { language_id: 'pt-BR', text: 'Centro de custo' },
    { language_id: 'en-US', text: 'Cost centre' },
    { language_id: 'es-ES', text: 'Centro de custo' },
  ]);
  expect(codeOf(names)).toBe('centro_de_custo');
});
