/*
 * Tests the grouping of materials as a plain function, then the opening of materials through the
 * rendered screen. The grouping cases share the same four materials and vary only the categories.
 * A sandbox world is started before each test and closed after it, so a fault or log entry belongs
 * to the test that caused it.
 */
import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { loadInstanceSettings } from '~/core/instance/loads';
import { openScreens } from '../../../tests/openScreens';
import { startWorld } from '../../../tests/world';
import { ComplementaryMaterial } from './ComplementaryMaterial';
import { materialGroups } from './materialGroups';

const material = (complementaryMaterialId: number, categoryId?: number) => ({
  complementaryMaterialId,
  name: `Material ${complementaryMaterialId}`,
  file: '',
  categoryId,
});
const CATEGORIES = [
  { categoryId: 1, name: 'Receitas' },
  { categoryId: 2, name: 'Água' },
  { categoryId: 3, name: 'Vazia' },
  // The service may list uncategorised materials under a category without a name.
  { categoryId: null, name: null as unknown as string },
];

test.each([
  ['stand by category', CATEGORIES, { '': [11, 14], Água: [13], Receitas: [12] }],
  ['all stand without one when there are none', [], { '': [11, 12, 13, 14] }],
])('materials %s', (_, categories, expected) => {
  // Material 14 names category 99, which neither case lists, so it must join material 11, which
  // has no category at all. The category with a null id must not attract material 11, or the two
  // would land apart.
  const materials = [material(11), material(12, 1), material(13, 2), material(14, 99)];
  const groups = materialGroups(materials, categories).map((group) => [
    group.category?.name ?? '',
    group.materials.map(({ complementaryMaterialId }) => complementaryMaterialId),
  ]);
  // Comparing arrays of entries checks the order of the groups too, which comparing objects would
  // ignore. Água has to precede Receitas, although plain code-unit order would put the accented
  // letter last.
  expect(groups).toEqual(Object.entries(expected));
});

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => {
  vi.restoreAllMocks();
  return world.close();
});

test('a material opens as its company has set it, and the service counts the view', async () => {
  const opened = vi.spyOn(window, 'open').mockReturnValue(null);
  const routes = [{ path: '/competition/:competitionId', element: <ComplementaryMaterial /> }];
  // The fault must be in place before the screens open, so that loading the list fails and the
  // retry button appears.
  world.sandbox.faults.add({ on: 'GET /api/*/complementarymaterials/competitions/201', status: 500 });
  const { user } = await openScreens({ world, routes, addresses: ['/competition/201'] });
  await world.store.dispatch(loadInstanceSettings('aurora'));
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));

  await user.click(await screen.findByRole('button', { name: 'Café gelado da casa' }));
  const frame = await screen.findByTitle<HTMLIFrameElement>('IframeWindow');
  expect(frame.src).toMatch(/cafe-gelado-marca\.pdf#toolbar=0$/);
  await user.keyboard('{Escape}');

  await user.click(screen.getByRole('button', { name: 'Mapa das origens' }));
  expect(opened.mock.lastCall?.[0]).toMatch(/filemanager\/file\?entityId=4&entityTypeId=MC$/);
  const logs = () => world.sandbox.world.instances.flatMap(({ download_logs }) => download_logs);
  // The ids follow the order of the clicks. Waiting is needed because the views may be logged
  // after the clicks have returned.
  await waitFor(() => expect(logs().map(({ entity_id }) => entity_id)).toEqual(['2', '4']));
});
