/*
 * Tests the field both ways it can keep a choice: by itself, when no `value` is passed, and held
 * by the parent through `value`. Options are read from the roles on the page, and `choose` records
 * what the parent is told.
 */
import { screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import { barriers, drawInApp } from '../../../../tests/drawInApp';
import { Autocomplete } from './Autocomplete';

const PEOPLE = [
  { id: 1, label: 'Ana Nogueira' },
  { id: 2, label: 'Beatriz Santana' },
  { id: 3, label: 'Caio Prado' },
];
/**
 * `queryAllByRole` gives an empty list while nothing is suggested, where `getAllByRole` would
 * throw.
 */
const options = () => screen.queryAllByRole('option').map((option) => option.textContent);

test('Autocomplete suggests entries that contain the typed text, for the keyboard and the mouse', async () => {
  const choose = vi.fn();
  const { user } = drawInApp(
    <Autocomplete placeholder="Colleague" suggestions={PEOPLE} onSuggestionSelected={choose} />,
  );
  const field = screen.getByRole<HTMLInputElement>('combobox', { name: 'Colleague' });
  // Capitals don't matter, and the match may be inside a word: "ANA" also finds "Santana".
  await user.type(field, 'ANA');
  expect(options()).toEqual(['Ana Nogueira', 'Beatriz Santana']);
  expect(await barriers()).toEqual([]);

  await user.keyboard('{ArrowDown}{ArrowDown}{Enter}');
  expect([field.value, options(), choose.mock.lastCall]).toEqual(['Beatriz Santana', [], [PEOPLE[1]]]);

  await user.clear(field);
  // An empty field has no matches, but it must not report "No results found" either.
  expect([options(), screen.queryByRole('status')]).toEqual([[], null]);
  await user.type(field, 'x');
  expect(screen.getByRole('status').textContent).toBe('No results found');

  await user.clear(field);
  await user.type(field, 'caio');
  await user.click(screen.getByRole('option'));
  expect([field.value, choose.mock.lastCall]).toEqual(['Caio Prado', [PEOPLE[2]]]);
});

test('Autocomplete shows the chosen entry, also after a search without a choice, until the text is deleted', async () => {
  function Held() {
    // Starts with Beatriz. After clearing, the id is null and not undefined, because undefined
    // would make the field remember the choice itself.
    const [id, setId] = useState<string | number | null | undefined>(2);
    return (
      <Autocomplete
        placeholder="Colleague"
        suggestions={PEOPLE}
        value={id}
        onSuggestionSelected={(chosen) => setId(chosen.id)}
        onClear={() => setId(null)}
      />
    );
  }
  const { user } = drawInApp(<Held />);
  const field = screen.getByRole<HTMLInputElement>('combobox', { name: 'Colleague' });
  expect(field.value).toBe('Beatriz Santana');
  // Leaves "Beatriz Santa" without a choice. Leaving the field drops that text, and the name of id
  // 2 shows again.
  await user.type(field, '{Backspace}{Backspace}');
  await user.tab();
  expect(field.value).toBe('Beatriz Santana');
  await user.clear(field);
  await user.tab();
  expect(field.value).toBe('');
  await user.type(field, 'caio{Enter}');
  expect(field.value).toBe('Caio Prado');
});
