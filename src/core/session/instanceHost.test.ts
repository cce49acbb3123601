/*
 * Checks how often the company of a host is asked for when something other than the service
 * responds, and what the caller gets in the end. Each failure is logged, which tells the test when
 * to move the fake clock past the pause before the next request.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startWorld } from '../../../tests/world';
import { getCustomerIdFromDomain } from './instanceHost';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  vi.spyOn(console, 'log')
    .mockClear()
    .mockImplementation(() => {});
  vi.useFakeTimers({ toFake: ['setTimeout'] });
});
afterEach(async () => {
  vi.useRealTimers();
  await world.close();
});

// There are four requests at most. After three failures the fourth can still give the company, or
// null if the host has none; after four the result is undefined, meaning unknown. A web page with
// status 200 counts as a failure too.
test.each([
  { failures: 3, last: 'aurora', expected: 'aurora' },
  { failures: 3, last: null, expected: null },
  { failures: 4, last: 'aurora', expected: undefined },
  { failures: 4, status: 200, last: 'aurora', expected: undefined },
])(
  'after $failures requests to which a server on the way responds, the company of a host is $expected',
  async ({ failures, status = 503, last, expected }) => {
    const { store, sandbox } = world;
    sandbox.faults.add({ on: 'GET /api/hosts', status, body: '<!doctype html>', times: failures });
    if (last)
      sandbox.faults.add({ on: 'GET /api/hosts', status: 200, body: { result: { customer_id: last } } });
    const found = vi.fn();
    store.dispatch(getCustomerIdFromDomain()).then(found);
    // Three rounds, because only the first three failures are followed by a pause.
    for (const failure of [1, 2, 3]) {
      await vi.waitFor(() => expect(console.log).toHaveBeenCalledTimes(failure));
      vi.advanceTimersByTime(1500);
    }
    await vi.waitFor(() => expect(found).toHaveBeenCalled());
    expect(found).toHaveBeenCalledExactlyOnceWith(expected);
  },
);
