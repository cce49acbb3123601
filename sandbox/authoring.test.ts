// @vitest-environment node
import { beforeEach, expect, test } from 'vitest';
import { createSandbox, type Sandbox } from './createSandbox';
import { createClient } from './testClient';
import { findRound } from './world/rounds';

const ROUND = 2010105;

let sandbox: Sandbox;
let ask: (method: string, path: string, body?: unknown) => Promise<{ status: number; body: unknown }>;

beforeEach(() => {
  sandbox = createSandbox({ now: new Date('2026-03-02T12:00:00Z') });
  const client = createClient(sandbox);
  const { access_token } = sandbox.signIn('aurora', 'marina');
  ask = (method, path, body) => client.send(method, `/api/aurora${path}`, body, access_token);
});

test('placing an activity again leaves its weight and place', async () => {
  const path = `/rounds/notRecurrents/${ROUND}/activities`;
  const { round } = findRound(sandbox.world.instances[0]!, ROUND);
  const [first, ...rest] = round.activities.map(({ activity_id }) => activity_id);

  await ask('PUT', path, { ...round.activities[0], weight: 3 });
  await ask('POST', `${path}?reprocessAttempts=true`, { activity_id: first, weight: 1 });
  expect(round.activities[0]).toMatchObject({ activity_id: first, weight: 3, order: 0 });

  await ask('DELETE', `${path}?reprocessAttempts=true`, { activity_id: first });
  expect(round.activities.map(({ activity_id }) => activity_id)).toEqual(rest);
  await ask('POST', path, { activity_id: first, weight: 1 });
  expect(round.activities.at(-1)).toMatchObject({ activity_id: first, order: rest.length + 1 });
});
