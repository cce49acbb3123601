/*
 * Sends pasted numbers through the phone mask, which drops leading zeros and the country code but
 * empties foreign numbers.
 */
import { maskitoTransform } from '@maskito/core';
import { expect, test } from 'vitest';
import { PHONE_MASK } from './masks';

// 055 3222-1234 keeps its 55, because only ten digits remain without the zero.
test.each([
  ['5511987654321', '(11) 98765-4321'],
  ['+55 (55) 3222-1234', '(55) 32221-234'],
  ['0055 11 98765 4321', '(11) 98765-4321'],
  ['011 98765-4321', '(11) 98765-4321'],
  ['055 3222-1234', '(55) 32221-234'],
  ['55987654321', '(55) 98765-4321'],
  ['+351 912 345 678', ''],
  ['+1 202 555 0143', ''],
])('a phone number pasted as %s becomes %s', (pasted, shown) => {
  expect(maskitoTransform(pasted, PHONE_MASK)).toBe(shown);
});
