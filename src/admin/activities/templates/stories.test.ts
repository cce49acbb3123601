/*
 * Checks that the built-in simulator stories hang together, by following the ways from the first
 * node of each.
 */
import { beforeAll, expect, test } from 'vitest';
import { type AppConfig, setAppConfig } from '~/core/config';
import { findNode, waysFrom } from '../types/simulator/storyEdits';
import { builtInActivityTemplates } from './templates';

beforeAll(() => setAppConfig({ s3: { BASE_BUCKET_URL: 'https://files.example' } } as AppConfig));

// The counts include question nodes: eight scenes, seven of them with a question, make 15.
test.each([
  ['simulator_customer_service_1', 15],
  ['simulator_feedback_1', 15],
  ['simulator_sales_1', 21],
])('in the template %s, every scene can be reached, and every way leads to the end', async (id, count) => {
  const { scenes } = (await builtInActivityTemplates.simulador[id]!()).default.params;
  const reached = new Set([scenes[0]!]);
  // A Set also visits entries added during the loop, so this walks on until nothing new turns up.
  for (const node of reached) {
    for (const way of waysFrom(node)) if (way !== null) reached.add(findNode(scenes, way)!);
  }
  const ends = scenes.filter((node) => waysFrom(node).includes(null));
  expect([scenes.length, reached.size, ends.length]).toEqual([count, count, 1]);
});
