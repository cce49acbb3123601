/*
 * Runs the archive download against a test world, signing in before the request goes through that
 * world's store. Each test starts its own world and closes it afterwards.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { startWorld } from '../../../tests/world';
import { storedFileAddress } from './fileAddresses';
import { fetchZipOfFiles } from './remoteFiles';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

test('a signed-in administrator downloads learners’ files as one archive', async () => {
  world.signIn('aurora', 'teresa');
  const fileUrl = storedFileAddress('_base/custom', 'sem_avatar.png');
  const archive = await world.store.dispatch(
    fetchZipOfFiles([{ userName: 'Ana', fileUrl, originName: 'Receita' }]),
  );
  // ZIP files keep entry names uncompressed, so the path is readable in the raw text.
  expect(await archive.text()).toContain('Ana/Receita');
});
