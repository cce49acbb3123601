/*
 * Checks which groups the filter offers once a single environment is chosen. `offered` dispatches
 * the real request to the sandbox as a signed-in administrator and returns the ids of the options.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { startWorld } from '../../../tests/world';
import type { DimensionFilter } from './criteria';
import { optionRequests } from './dimensionOptions';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  world.signIn('aurora', 'marina');
});
afterEach(() => world.close());

test('an environment’s filter offers only its groups and those already chosen', async () => {
  const { groups, environments } = world.sandbox.world.instances[0]!;
  const { record, group_ids } = environments.find((one) => one.group_ids.length === 1)!;
  const outside = groups.find(({ group_id }) => !group_ids.includes(group_id))!.group_id;
  const offered = async (filter: DimensionFilter) => {
    const load = optionRequests.group!({ customerId: 'aurora', filter });
    return (await world.store.dispatch(load)).map(({ id }) => id);
  };
  const competition = [record.competition_id];
  expect(await offered({ competition, group: group_ids })).toEqual(group_ids);
  // A chosen group from outside the environment makes the request fall back to the company's
  // groups, so that the choice stays visible.
  expect(await offered({ competition, group: [outside] })).toContain(outside);
});
