/*
 * Plays a module against a simulated service and an in-memory device, and checks downloading,
 * updating, removing, cancelling and failing. The helpers click through the menu and dialogs as a
 * learner would, while the checks look at the page, the device's files and the copies the service
 * has recorded. The last table tests downloadsFor directly, without a page.
 */
import { cleanup, screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { loadCompetitionSettings } from '~/core/environment/settings';
import { startMemoryDevice, stopMemoryDevice } from '../../../tests/memoryDevice';
import { playRound } from '../../../tests/playRound';
import { startWorld } from '../../../tests/world';
import { downloadsFor } from './installationDownloads';

const LISTENING = 2010309;

/**
 * Both are made anew for each test; device maps a file's path to its contents, so an empty map
 * means that no file was left behind.
 */
let world: Awaited<ReturnType<typeof startWorld>>;
let device: Map<string, string>;
beforeEach(async () => {
  world = await startWorld();
  device = startMemoryDevice();
  world.signIn('aurora', 'ana');
  // Stored audio is used only if the setting enable_offline_activity is on, so the competition's
  // settings are loaded here.
  await world.store.dispatch(loadCompetitionSettings('aurora', 201));
});
afterEach(() => {
  stopMemoryDevice();
  return world.close();
});

type User = Awaited<ReturnType<typeof playRound>>['user'];

/**
 * The download dialog and the removal question both have a button named Confirmar, so the search
 * is limited to one role.
 */
const confirmIn = async (user: User, role: 'dialog' | 'alertdialog') =>
  user.click(within(await screen.findByRole(role)).getByRole('button', { name: 'Confirmar' }));

async function download(user: User) {
  await user.click(await screen.findByRole('button', { name: 'Mais opções' }));
  await user.click(await screen.findByRole('menuitem', { name: 'Fazer download' }));
  await confirmIn(user, 'dialog');
}
/**
 * A function, so that each retry of waitFor reads the service's current list.
 */
const copies = () => world.sandbox.world.instances[0]!.device_copies;

test('one confirmation downloads all files of a module, and a newer file is offered at once', async () => {
  const first = await playRound(world, LISTENING);
  await download(first.user);
  await screen.findByText('Baixado neste aparelho');
  // The report to the service is sent without being awaited, so the second copy can be recorded
  // after the sign appears.
  await waitFor(() => expect(copies()).toHaveLength(2));
  expect(document.querySelector('audio source')?.getAttribute('src')).toMatch(/^riridovid:/);
  expect(new Set(copies().map(({ installation_id }) => installation_id)).size).toBe(1);
  // Unmounts the page but keeps store, device and service, so the second visit starts with the
  // copies of the first.
  cleanup();

  const file = 'aurora/atividades/arquivos/primeiro-estalo.wav';
  world.sandbox.files.save(file, Buffer.from('x'.repeat(2000)));
  // Makes the update fail once. The old folder is removed only after the new file has arrived, so
  // the old copy survives.
  world.sandbox.faults.add({ on: 'GET /api/filemanagerurl/geturl', status: 500, times: 1 });
  const second = await playRound(world, LISTENING);
  await screen.findByText(/Existe uma atualização/);
  await confirmIn(second.user, 'dialog');
  // The learner can go on with the outdated copy.
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  await screen.findByText('Baixado neste aparelho');
});

test('removed files of a module can be downloaded again', async () => {
  const { user } = await playRound(world, LISTENING);
  await download(user);
  await user.click(await screen.findByRole('button', { name: 'Remover arquivos baixados' }));
  await confirmIn(user, 'alertdialog');
  // The menu returns because offerMissingCopies marks an entry as new again when its folder has no
  // completion mark.
  await screen.findByRole('button', { name: 'Mais opções' });
  expect(document.querySelector('audio source')?.getAttribute('src')).toMatch(/^http:/);
});

test('a cancelled download leaves no files and can be started again', async () => {
  const { user } = await playRound(world, LISTENING);
  // Holds the transfer back for 300 ms, so that the click on Cancelar comes while it runs. The
  // fault applies once, so the second download is not delayed.
  world.sandbox.faults.add({ on: 'GET /api/filemanagerurl/geturl', delay: 300, times: 1 });
  await download(user);
  await user.click(within(screen.getByRole('dialog')).getByRole('button', { name: 'Cancelar' }));
  expect(screen.queryByRole('dialog')).toBeNull();
  expect([...device.keys()]).toEqual([]);
  await download(user);
  await screen.findByText('Baixado neste aparelho');
});

test.each([
  ['refuses the file', () => (world.sandbox.files.read = () => undefined)],
  [
    'has no room',
    () => {
      // Lets the activity's file be written and fails only at the completion mark, which comes
      // last. This shows that files already written are removed again.
      window.orvaneShell!.files.write = async (path, _, contents) => {
        if (path.endsWith('complete')) throw new Error('There is no room.');
        device.set(path, contents);
      };
    },
  ],
])('if the device or the service %s, no incomplete copy stays', async (_, breakDown) => {
  const { user } = await playRound(world, LISTENING);
  await screen.findByRole('button', { name: 'Mais opções' });
  breakDown();
  await download(user);
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  expect([...device.keys()]).toEqual([]);
  // A copy is reported only after downloadFile has succeeded, so the service must not know of any.
  expect(copies()).toEqual([]);
  expect(screen.getByRole('button', { name: 'Mais opções' })).toBeTruthy();
});

// The expected values are, in order: whether there is a next file, isFirstTime and needUpdate.
test.each([
  ['nothing that may be copied', { canDownload: false, firstTime: true }, [false, false, false]],
  ['a new file', { firstTime: true }, [true, true, false]],
  ['a newer file', { needUpdate: true }, [true, false, true]],
  ['a file that is there', {}, [false, false, false]],
  ['a file of another try', { attemptId: 8, firstTime: true }, [false, false, false]],
])('downloads offered for %s', (_, entry, expected) => {
  // Describes a file that is already there; each row overrides some fields. The attempt is the
  // number 7 here and the string '7' in the call, which must still match.
  const offered = { attemptId: 7, activityId: 1, canDownload: true, firstTime: false, needUpdate: false };
  const { next, isFirstTime, needUpdate } = downloadsFor([{ ...offered, arquivo: '', ...entry }], '7');
  expect([next !== undefined, isFirstTime, needUpdate]).toEqual(expected);
});
