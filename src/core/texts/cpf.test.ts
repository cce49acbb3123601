/*
 * Covers both notations, a wrong check digit, eleven equal digits and an empty text.
 */
import { expect, it } from 'vitest';
import { isValidCpf } from './cpf';

it.each([
  ['529.982.247-25', true],
  ['52998224725', true],
  ['529.982.247-26', false],
  ['111.111.111-11', false],
  ['', false],
])('isValidCpf checks "%s"', (text, isValid) => expect(isValidCpf(text)).toBe(isValid));
