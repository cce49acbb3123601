/*
 * Checks the list together with its filters, search, pages and bulk actions, on real routes and a
 * sandbox world. `List` stands in for a screen that holds its own rows, and three routes show it
 * filled, show it empty or leave it. The command in the address decides where filters are kept:
 * with `track/all` they are written to the address, while under another command they stay out of
 * it. Bulk actions end in the shared mock `run`, whose argument shows which rows were meant.
 */
import { act, screen, waitFor, within } from '@testing-library/react';
import { useState } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { setEntity } from '~/core/store/entities';
import { openScreens } from '../../../../tests/openScreens';
import { startWorld } from '../../../../tests/world';
import { EditorDefaultList } from './EditorDefaultList';
import { useListFilters } from './useListFilters';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  world.store.dispatch(setEntity('userPermissions', { results: [{ permissionId: 'GameManagement' }] }));
});
afterEach(() => {
  // The real clock comes back here and not in the test that fakes it, so that it also returns when
  // that test fails halfway.
  vi.useRealTimers();
  return world.close();
});

/**
 * With ten rows a page, 25 tracks make three pages, the last one with Tracks 21 to 25.
 */
const TRACKS = Array.from({ length: 25 }, (_, place) => ({
  track_id: place + 1,
  name: `Track ${place + 1}`,
}));
const run = vi.fn();
const BULK = [{ label: 'Delete', question: 'vyx.admin.UserList.ConfirmMoveToBin', run }];

/**
 * Keeps the rows in state because the list needs the same array until the records change; an array
 * built during each render would look like an endless reload.
 */
function List({ start = TRACKS }) {
  const [rows, setRows] = useState(start);
  // The outer function is what `useState` calls once; the inner one is the handler. It sets copies
  // without Track 1, so selected rows can be found again only by their id, not by object identity.
  const [reload] = useState(() => () => setRows(structuredClone(TRACKS.slice(1))));
  return (
    <EditorDefaultList
      {...useListFilters('track/all')}
      label="Track"
      command="track/all"
      columns={{ name: { label: 'Name' } }}
      id="track_id"
      name="name"
      rows={rows}
      buttons={
        <button type="button" onClick={reload}>
          Reload
        </button>
      }
      narrowedBy={['competitionId', 'trackId']}
      required={['competitionId']}
      search="vyx.admin.EditorDefaultList.FilterIdOrName"
      add={{ command: 'track/add' }}
      edit={{ command: 'track/edit', params: { trackId: 'track_id' } }}
      bulkActions={BULK}
      isPaged
    />
  );
}

const ROUTES = [
  { path: '/home', element: <List /> },
  { path: '/new', element: <List start={[]} /> },
  { path: '/away', element: null },
];
const open = (address: string) =>
  openScreens({ world, login: 'marina', routes: ROUTES, addresses: [address] });

test('the address contains a list’s filters, and clearing a filter clears those that depend on it', async () => {
  const { router, user } = await open('/home?editor=track/all');
  const search = () => router.state.location.search;
  expect(screen.queryByRole('searchbox')).toBeNull();
  // With 25 rows there is a second row of buttons below the list, so the add link occurs more than
  // once and each has to wait for the environment.
  for (const add of screen.getAllByRole('link', { name: 'Track' })) {
    expect(add.getAttribute('aria-disabled')).toBe('true');
  }
  await screen.findAllByText('Escolha primeiro: Ambiente');

  const environment = await screen.findByRole('option', { name: 'Do grão à xícara' });
  await user.selectOptions(environment.closest('select')!, environment);
  await waitFor(() => expect(search()).toBe('?editor=track/all&competitionId=201'));
  const track = await screen.findByRole('option', { name: 'Torra com intenção' });
  await user.selectOptions(track.closest('select')!, track);
  await waitFor(() => expect(search()).toMatch(/competitionId=201&trackId=\d+$/));

  // The link names the id of the pressed row, not the track that the list is filtered by.
  await user.click(screen.getByText('Track 2'));
  expect(search()).toBe('?editor=track/edit&competitionId=201&trackId=2');
});

test('a list says so if there is no record yet for its required filter', async () => {
  world.sandbox.world.instances[0]!.environments = [];
  await open('/new?editor=track/all');
  await screen.findByText(/Ainda não há nenhuma opção/);
});

test('a list inside another screen keeps its filters out of the address, and remembers them', async () => {
  // The address belongs to another screen here, so its `search=x` must not end up in the field of
  // the list.
  const { router, user } = await open('/home?editor=competition/edit&competitionId=201&search=x');
  const address = router.state.location;
  const field = await screen.findByRole('searchbox');
  expect(field).toHaveProperty('value', '');
  await user.type(field, 'Torra');
  // Waits longer than the pause after which a list searches; checked earlier, the address would be
  // unchanged in any case.
  await new Promise((resolve) => setTimeout(resolve, 1100));
  expect(router.state.location.search).toBe(address.search);
  await act(() => router.navigate('/away'));
  // The list was removed by going to `/away`, so the text that is back in the field was remembered
  // outside the component.
  await act(() => router.navigate(-1));
  expect(await screen.findByRole('searchbox')).toHaveProperty('value', 'Torra');

  const track = await screen.findByRole('option', { name: 'Torra com intenção' });
  await user.selectOptions(track.closest('select')!, track);
  await user.click(screen.getAllByRole('link', { name: 'Track' })[0]!);
  // The new track takes over the environment 201, but not the chosen track: a track is not placed
  // inside another one.
  expect(router.state.location.search).toBe('?editor=track/add&competitionId=201');
});

test('a list searches once people have stopped typing, and not after they have left', async () => {
  const { router, user } = await open('/home?editor=track/all&competitionId=201');
  const field = await screen.findByRole('searchbox');
  // The fake clock starts only after the list is there, and also moves along with real time, so
  // that waiting in the test tools does not hang.
  vi.useFakeTimers({ shouldAdvanceTime: true });
  await user.type(field, 'To');
  await act(() => vi.advanceTimersByTimeAsync(600));
  await user.type(field, 'r');
  // 1200 ms have passed since "To" but only 600 since "r", so nothing is searched yet. Another 600
  // ms without typing starts the search for "Tor".
  await act(() => vi.advanceTimersByTimeAsync(600));
  expect(router.state.location.search).not.toContain('search');
  await act(() => vi.advanceTimersByTimeAsync(600));
  expect(router.state.location.search).toContain('search=Tor');

  await user.type(field, 'ra');
  // Leaves while the search for "Torra" is still pending; it must not change the address of the
  // next screen.
  await act(() => router.navigate('/away'));
  await act(() => vi.advanceTimersByTimeAsync(1200));
  expect(router.state.location.pathname).toBe('/away');
});

test('a list has ten rows a page, and bulk actions apply to the visible page', async () => {
  const { user } = await open('/home?editor=track/all&competitionId=201');
  const pages = await screen.findByRole('group', { name: /página/ });
  // Index 0 is a checkbox before those of the rows, so index 1 is the first row of the page: Track
  // 1 here, Track 21 on page 3.
  await user.click(screen.getAllByRole('checkbox')[1]!);
  await user.click(within(pages).getByRole('button', { name: '3' }));
  expect(screen.getByText(/21 - 25/)).toBeTruthy();
  // Opening page 3 has dropped the selection of page 1. The button is there twice, above and below
  // the list.
  expect(screen.getAllByRole('button', { name: 'Delete (0)' })).toHaveLength(2);

  /**
   * Deletes the selected rows, after checking that nothing is deleted before people confirm the question
   * `asked`.
   */
  async function deleteSelected(count: number, asked: string) {
    run.mockClear();
    await user.click(screen.getAllByRole('button', { name: `Delete (${count})` })[0]!);
    const question = () => world.store.getState().ui.alert;
    await waitFor(() => expect(question()?.message).toBe(asked));
    expect(run).not.toHaveBeenCalled();
    // Confirms through the alert in the store; only then may `run` be called, with the selected
    // rows as its first argument.
    act(() => question()?.onConfirm?.());
    return run.mock.lastCall?.[0];
  }
  await user.click(screen.getAllByRole('checkbox')[2]!);
  expect(await deleteSelected(1, '22 Track 22. Mover para a lixeira?')).toMatchObject([{ track_id: 22 }]);

  // The first selected row disappears from the list when the list reloads.
  await user.click(within(pages).getByRole('button', { name: '1' }));
  await user.click(screen.getAllByRole('checkbox')[1]!);
  // Indexes 1 and 3 select Tracks 1 and 3. For several rows the question gives their number, for a
  // single row its id and name.
  await user.click(screen.getAllByRole('checkbox')[3]!);
  expect(await deleteSelected(2, '2 selecionado(s). Mover para a lixeira?')).toHaveLength(2);
  await user.click(screen.getAllByRole('button', { name: 'Reload' })[0]!);
  // Track 3 is now the second row but still selected, while Track 1 has left both the list and the
  // selection.
  expect(await deleteSelected(1, '3 Track 3. Mover para a lixeira?')).toMatchObject([{ track_id: 3 }]);
});
