/*
 * Runs printing, downloading and sharing from the dispatched thunk to the browser or device, in a
 * world started anew for each test with a learner signed in. A fake window records what printing
 * does, and a fake `orvaneShell` receives the file that downloading and sharing store.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startWorld } from '../../../tests/world';
import type { NativeShell } from '../device/nativeShell';
import { downloadCertificate, printCertificate, shareCertificate } from './certificateActions';

// The test browser's `FileReader` does not accept the `Blob` objects of Node's `fetch`.
vi.mock('../files/readFile', () => ({
  // The media type can stay empty, because the tested code passes on only the part after the
  // comma.
  fileToDataUrl: async (file: Blob) =>
    `data:;base64,${Buffer.from(await file.arrayBuffer()).toString('base64')}`,
}));

const EARNED = { entityTypeId: 'TR', entityId: '21301' } as const;
const EXPIRED = { entityTypeId: 'TR', entityId: '21302' } as const;

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  world.signIn('aurora', 'ana');
});
afterEach(() => {
  delete window.orvaneShell;
  vi.restoreAllMocks();
  return world.close();
});

test.each([
  ['is led to a certificate', EARNED, 1, 0],
  ['closes when there is none', EXPIRED, 0, 1],
])('the window that printing opens at once %s', async (_, source, led, closed) => {
  // `opener` starts as a real window, so the final check proves that printing cut the link.
  const opened = { location: { replace: vi.fn() }, close: vi.fn(), opener: window };
  vi.spyOn(window, 'open').mockReturnValue(opened as unknown as Window);
  const printing = world.store.dispatch(printCertificate(source));
  // Checked before the await, because browsers may block a window that opens only after a request.
  expect(window.open).toHaveBeenCalledOnce();
  await printing;
  expect([opened.location.replace.mock.calls.length, opened.close.mock.calls.length]).toEqual([led, closed]);
  expect(opened.opener).toBeNull();
});

test('downloading a certificate succeeds only once the device has stored its file', async () => {
  // Only the first write fails, so the same download rejects once and then succeeds.
  const write = vi.fn().mockRejectedValueOnce(new Error('full')).mockResolvedValue(undefined);
  const share = vi.fn();
  window.orvaneShell = { files: { write }, share } as unknown as NativeShell;
  await expect(world.store.dispatch(downloadCertificate(EARNED))).rejects.toThrow('full');
  expect(await world.store.dispatch(downloadCertificate(EARNED))).toBe(true);
  expect(await world.store.dispatch(downloadCertificate(EXPIRED))).toBe(false);

  await world.store.dispatch(shareCertificate(EARNED));
  // Sharing stores the file again, so the last write is the one it made.
  const [name, folder, contents] = write.mock.lastCall!;
  expect(atob(contents)).toMatch(/^%PDF/);
  expect(share).toHaveBeenCalledExactlyOnceWith(`Certificate_${name}`, name, folder);
});
