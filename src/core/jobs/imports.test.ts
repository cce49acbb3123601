/*
 * Uploads a spreadsheet against a simulated service whose response is set for each case, then
 * compares the notices in the store. It covers clean imports, problem rows, a refused file and an
 * unclear outcome.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { startWorld } from '../../../tests/world';
import { uploadImportFile } from './imports';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  world.signIn('aurora', 'teresa');
});
afterEach(() => world.close());

const notices = () => world.store.getState().ui.notifications.map(({ type, message }) => [type, message]);

// Problem rows come with status 200, so that upload resolves despite its error notice. The 400
// means a refused file, whereas after the 502 rows may already be in, so its message must not
// suggest that nothing happened.
test.each([
  ['no problem', 200, {}, 'success', 'Arquivo importado sem erros!'],
  ['no list of problem rows', 200, { results: null }, 'success', 'Arquivo importado sem erros!'],
  [
    'problem rows',
    200,
    { results: { success: false } },
    'error',
    expect.stringContaining('problemas nos dados'),
  ],
  ['another format', 400, {}, 'error', expect.stringContaining('incompatível')],
  ['no clear outcome', 502, {}, 'error', expect.stringContaining('podem ter sido importadas')],
])('uploading a spreadsheet with %s shows its outcome', async (_, status, body, type, message) => {
  const { store, sandbox } = world;
  sandbox.faults.add({ on: 'POST /api/aurora/users/importWorksheet', status, body });
  const upload = store.dispatch(uploadImportFile('aurora', 'Users', new File(['x'], 'a.xlsx'), 'token'));
  if (status === 200) await upload;
  else await expect(upload).rejects.toThrow();
  // Comparing the whole list also proves that each outcome shows exactly one notice, not a second
  // one from the general failure handling.
  expect(notices()).toEqual([[type, message]]);
});
