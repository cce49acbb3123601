/*
 * Checks `writeBlobToFileAsync` and `unzip` against an in-memory device: a map from path to Base64
 * text that is started before each test and stopped after it.
 */
import { BlobWriter, TextReader, ZipWriter } from '@zip.js/zip.js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startMemoryDevice, stopMemoryDevice } from '../../../tests/memoryDevice';
import { unzip, writeBlobToFileAsync } from './writeFiles';

const MIB = 1024 * 1024;

let device: Map<string, string>;
beforeEach(() => {
  device = startMemoryDevice();
});
afterEach(stopMemoryDevice);

test('a large file is written in pieces', async () => {
  // At 6 MiB a piece this makes three: 6 MiB, 6 MiB and 1 MiB + 1 byte. So there is one write and
  // two appends, and `onWritten` runs only before the first two, while more than a piece remains.
  const bytes = new Uint8Array(13 * MIB + 1).fill(7);
  const write = vi.spyOn(window.orvaneShell!.files, 'write');
  const append = vi.spyOn(window.orvaneShell!.files, 'append');
  const onWritten = vi.fn();
  await writeBlobToFileAsync(new Blob([bytes]), 'film.mp4', { onWritten });
  expect([write, append, onWritten].map(({ mock }) => mock.calls.length)).toEqual([1, 2, 2]);
  // Compared as a boolean, so that a failure doesn't print millions of characters.
  expect(device.get('film.mp4') === Buffer.from(bytes).toString('base64')).toBe(true);
});

async function archiveWith(...names: string[]): Promise<Blob> {
  const writer = new ZipWriter(new BlobWriter(), { useWebWorkers: false });
  for (const name of names) await writer.add(name, new TextReader(name));
  return writer.close();
}

test('an archive is unpacked into its folder, and refused if a name leads out of it', async () => {
  await unzip(await archiveWith('index.html', 'curso\\a b.js'), 'course');
  expect([...device.keys()]).toEqual(['course/index.html', 'course/curso/a b.js']);
  expect(atob(device.get('course/index.html')!)).toBe('index.html');

  for (const name of ['../index.html', 'a/../../index.html', '..\\index.html', '/index.html'])
    await expect(unzip(await archiveWith(name), 'course')).rejects.toThrow('filename');
  // Still the two files from the first archive: the refused ones wrote nothing.
  expect(device.size).toBe(2);
});
