/*
 * Drives the track list through its move buttons and number field, and checks the order that ends
 * up stored. `giveTracks` has to run before the page opens, so that the list loads its fourteen
 * tracks. Faults on the PUT requests delay or refuse saves. `stored` reads the order from the
 * sandbox's records; after a refused save, the rows on the page are checked instead.
 */
import { screen, waitFor } from '@testing-library/react';
import { sortBy } from 'es-toolkit';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openAdministration } from '../../../../tests/openAdministration';
import { startWorld } from '../../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(async () => {
  vi.restoreAllMocks();
  await world.close();
});

/** An environment with fourteen tracks, A to N, of which B is inactive. */
function giveTracks() {
  const environment = world.sandbox.world.instances[0]!.environments[0]!;
  const [{ record }] = environment.tracks as [(typeof environment.tracks)[number]];
  environment.tracks = [...'ABCDEFGHIJKLMN'].map((description, place) => ({
    record: { ...record, track_id: 900 + place, description, order: place + 1, status: description !== 'B' },
    rounds: [],
  }));
  return {
    tracks: environment.tracks,
    /**
     * The names of the tracks in their stored order. A track whose `order` differs from its place appears as
     * this number, such as "!7".
     */
    stored: () =>
      sortBy(environment.tracks, [({ record }) => record.order])
        .map(({ record }, place) => (record.order === place + 1 ? record.description : `!${record.order}`))
        .join(''),
  };
}

test('several quick moves of a record are all saved, also past hidden records and pages', async () => {
  const { stored } = giveTracks();
  const user = openAdministration(world, 'marina', '#/menu?editor=trackV2/all&competitionId=201');
  const press = async (name: string) => user.click(await screen.findByLabelText(name));
  // The delay holds back the first two saves, so that later presses come while an earlier move is
  // still being saved.
  world.sandbox.faults.add({ on: 'PUT /api/*/tracks/*', delay: 200, times: 2 });
  await press('Mover para baixo 900 A');
  await press('Mover para baixo 900 A');
  await press('Mover para cima 905 F');
  // B is hidden and keeps the second place: ABCDEF becomes CBADEF, then CBDAEF, and CBDAFE once F
  // has moved up.
  await waitFor(() => expect(stored()).toBe('CBDAFEGHIJKLMN'));

  // K is the last row on the first page, since B is hidden.
  await press('Mover para baixo 910 K');
  expect(document.activeElement?.getAttribute('aria-label')).toBe('Mover para baixo 910 K');
  const place = await screen.findByLabelText('Ordem 913 N');
  await user.clear(place);
  await user.type(place, '1{Enter}');
  // K has changed places with L from the second page, and N has come first; B is still second.
  await waitFor(() => expect(stored()).toBe('NBCDAFEGHIJLKM'));
});

test('a move keeps the order that another administrator has saved meanwhile', async () => {
  const { stored, tracks } = giveTracks();
  const user = openAdministration(world, 'marina', '#/menu?editor=trackV2/all&competitionId=201');
  const down = await screen.findByLabelText('Mover para baixo 900 A');
  // Stores HIJKLMNABCDEFG while the page still shows A first. The press must swap A and C within
  // this order instead of writing back the page's own.
  for (const [place, { record }] of [...tracks.slice(7), ...tracks.slice(0, 7)].entries())
    record.order = place + 1;
  await user.click(down);
  await waitFor(() => expect(stored()).toBe('HIJKLMNCBADEFG'));
});

test('a move that can’t be saved restores the stored order', async () => {
  giveTracks();
  const user = openAdministration(world, 'marina', '#/menu?editor=trackV2/all&competitionId=201');
  world.sandbox.faults.add({ on: 'PUT /api/*/tracks/*', status: 500, times: 2 });
  await user.click(await screen.findByLabelText('Mover para baixo 900 A'));
  const first = () => screen.getAllByTestId('TrackListV2__TableRow')[0]?.textContent;
  // Checked without waiting, since C (902) must come first before the refusal arrives.
  expect(first()).toContain('902');
  await waitFor(() => expect(first()).toContain('900'));
});
