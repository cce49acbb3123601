/*
 * Stands in for a phone's file storage with a map from path to contents, and replaces the
 * browser's `Blob` and `FileReader` to match. Call `stopMemoryDevice` afterwards, because the
 * shell and the replaced globals otherwise stay in place.
 */
import { Blob } from 'node:buffer';
import { vi } from 'vitest';
import type { NativeShell } from '~/core/device/nativeShell';

/** Replaces jsdom's `FileReader`, which can't read Node's blobs. */
class FileReader {
  result = '';
  onload?: () => void;
  async readAsDataURL(file: Blob) {
    // The result is set before `onload` runs, since the handler reads it. A blob holding "hi"
    // gives `data:;base64,aGk=`.
    this.result = `data:;base64,${Buffer.from(await file.arrayBuffer()).toString('base64')}`;
    this.onload?.();
  }
}

/** Simulates a mobile shell. Returns the files of its device, keyed by path. */
export function startMemoryDevice(): Map<string, string> {
  const device = new Map<string, string>();
  const files: NativeShell['files'] = {
    async read(path) {
      const contents = device.get(path);
      // Only a missing entry fails. An empty file is a valid result.
      if (contents === undefined) throw new Error(`There is no ${path}.`);
      return contents;
    },
    write: async (path, _, contents) => void device.set(path, contents),
    // Reads first, so appending to a file that was never written is rejected.
    append: async (path, directory, contents) =>
      void device.set(path, (await files.read(path, directory)) + contents),
    remove: async (path) => void device.delete(path),
    async removeFolder(folder) {
      // The slash keeps neighbours apart: removing `a/b` deletes `a/b/1` but leaves `a/bc`.
      for (const path of [...device.keys()]) if (path.startsWith(`${folder}/`)) device.delete(path);
    },
    async addressOf(path, directory) {
      // Only checks that the file exists. The contents are ignored, and a missing file rejects the
      // call.
      await files.read(path, directory);
      return `riridovid://device/${path}`;
    },
  };
  window.orvaneShell = { files } as NativeShell;
  vi.stubGlobal('Blob', Blob);
  vi.stubGlobal('FileReader', FileReader);
  return device;
}

export function stopMemoryDevice() {
  window.orvaneShell = undefined;
  vi.unstubAllGlobals();
}
