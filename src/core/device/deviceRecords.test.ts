/*
 * Checks that accepting the loss of one unsaved record doesn't cover a record written later.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { acceptLoss, deviceRecords, wouldLoseRecords } from './deviceRecords';

afterEach(() => vi.restoreAllMocks());

test('on a full device, people who have accepted one loss are asked before the next', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('Full');
  });
  const drafts = deviceRecords<string>('drafts');
  drafts.write('first', 'Ana');
  acceptLoss();
  expect(wouldLoseRecords()).toBe(false);
  drafts.write('second', 'Davi');
  expect(wouldLoseRecords()).toBe(true);
  // The module's list of losses outlives this test, so records still held here would count in
  // later ones.
  for (const key of ['first', 'second']) drafts.remove(key);
});
