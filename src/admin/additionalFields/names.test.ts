/*
 * Checks how names in three languages fall back to the Portuguese one, and how a code is made from
 * it.
 */
import { expect, test } from 'vitest';
import { codeOf, namesOf, textsOf, withName } from './names';

test('a name that is missing in a language is replaced by the Portuguese one', () => {
  const names = namesOf([{ language_id: 'pt-BR', text: 'Centro de custo' }]);
  expect(textsOf({ ...names, 'en-US': ' Cost centre ' })).toEqual([
    { language_id: 'pt-BR', text: 'Centro de custo' },
    { language_id: 'en-US', text: 'Cost centre' },
    { language_id: 'es-ES', text: 'Centro de custo' },
  ]);
  // The code ignores the other languages: spaces become underscores and capitals are lowered.
  expect(codeOf(names)).toBe('centro_de_custo');
});

test('renaming a field also changes the names that repeat the Portuguese one', () => {
  const names = { 'pt-BR': 'Crachá', 'en-US': 'Badge', 'es-ES': 'Crachá' };
  expect(withName(names, 'pt-BR', 'Cartão')).toEqual({
    'pt-BR': 'Cartão',
    'en-US': 'Badge',
    'es-ES': 'Cartão',
  });
  // Only a change in Portuguese spreads to equal names.
  expect(withName(names, 'es-ES', 'Tarjeta')).toEqual({ ...names, 'es-ES': 'Tarjeta' });
});
