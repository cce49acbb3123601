/*
 * Checks how `deviceStorage` behaves once `localStorage` has no room left.
 */
import { afterEach, expect, test } from 'vitest';
import { deviceStorage } from './storage';

afterEach(() => localStorage.clear());

test('on a full device setItem is silent, while keepItem throws', () => {
  deviceStorage.setItem('customerId', 'veloz');
  // The size halves from 4,194,304 characters to 1, so that smaller texts fill the gaps that
  // larger ones leave.
  for (let size = 2 ** 22; size >= 1; size /= 2) {
    try {
      for (let count = 0; ; count += 1) localStorage.setItem(`${size} ${count}`, 'x'.repeat(size));
    } catch {}
  }
  expect(() => deviceStorage.keepItem('customerId', 'aurora'.repeat(9))).toThrow();
  deviceStorage.setItem('customerId', 'aurora'.repeat(9));
  expect(deviceStorage.getItem('customerId')).toBe('aurora'.repeat(9));
  // The old text "veloz" must be gone, or a reload would bring it back.
  expect(localStorage.customerId).toBeUndefined();
  deviceStorage.removeItem('customerId');
  expect(deviceStorage.getItem('customerId')).toBeNull();
});
