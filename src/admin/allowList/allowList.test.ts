/*
 * Puts each text through both checks, as a text may be fine to type but not yet to save: the empty
 * last part of "192.168.0." passes mayBecomeAddress and fails isAddress.
 */
import { expect, test } from 'vitest';
import { isAddress, mayBecomeAddress } from './allowList';

test.each([
  ['10.0.0.1', true, true],
  ['192.168.0.', true, false],
  ['192..0.1', true, false],
  ['', true, false],
  ['1.2.3.4.', false, false],
  ['192..', false, false],
  ['.', false, false],
  ['256', false, false],
  ['10.00', false, false],
  ['10.a', false, false],
])('%j can be typed: %s, and saved: %s', (text, isTyped, isWhole) => {
  expect([mayBecomeAddress(text), isAddress(text)]).toEqual([isTyped, isWhole]);
});
