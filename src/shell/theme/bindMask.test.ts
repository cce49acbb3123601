/*
 * Fills the page with plain inputs, as a company's script would, and checks which of them
 * `bindMask` formats and how a CPF field is marked when people leave it.
 */
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { bindMask } from './bindMask';

const field = (name: string) => screen.getByLabelText<HTMLInputElement>(name);

test('number fields in a company’s own page get masks, and can be left with a wrong number', async () => {
  document.body.innerHTML = `
    <input type="tel" aria-label="Ramal" value="11987654321">
    <input type="tel" aria-label="From abroad" value="+1 415 555 2671">
    <input type="tel" aria-label="Ours" class="FieldFrame__box" value="7">
    <input type="tel" aria-label="CPF" class="document-cpf">`;
  bindMask();
  // The second call must skip the fields that already have a mask.
  bindMask();
  expect(field('Ramal').value).toBe('(11) 98765-4321');
  expect(field('From abroad').value).toBe('+1 415 555 2671');
  expect(field('Ours').value).toBe('7');

  const cpf = field('CPF');
  const enter = async (text: string) => {
    await userEvent.clear(cpf);
    if (text) await userEvent.type(cpf, text);
    // Moving on with Tab fires `blur`, on which the number is judged.
    await userEvent.tab();
    return cpf.className;
  };
  expect(await enter('52998224726')).toContain('orvane-required-error');
  expect(cpf.value).toBe('529.982.247-26');
  expect(document.activeElement).not.toBe(cpf);
  expect(await enter('52998224725')).toBe('document-cpf');
  // Marks the field as wrong first, so that the next line shows that emptying it removes the mark.
  await enter('1');
  expect(await enter('')).toBe('document-cpf');
});
