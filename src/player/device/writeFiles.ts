import { BlobReader, BlobWriter, ZipReader } from '@zip.js/zip.js';
import { fileToDataUrl } from '~/core/files/readFile';
import { appDataDirectory } from '~/player/device/offlineFiles';
import { deviceFiles } from './deviceCopy';

/** 6 MiB is a multiple of three bytes, so the Base64 texts of the pieces can be joined. */
const CHUNK_SIZE = 6 * 1024 * 1024;

interface Writing {
  /** Called before each piece of a large file, with the share written so far. */
  onWritten?: (share: number) => void;
  signal?: AbortSignal;
}

/** Writes a file in pieces, because a large file as a single text would fill a phone's memory. */
export async function writeBlobToFileAsync(body: Blob, path: string, { onWritten, signal }: Writing = {}) {
  const files = deviceFiles();
  for (let start = 0; start === 0 || start < body.size; start += CHUNK_SIZE) {
    signal?.throwIfAborted();
    if (body.size - start > CHUNK_SIZE) onWritten?.(start / body.size);
    const address = await fileToDataUrl(body.slice(start, start + CHUNK_SIZE));
    const contents = address.slice(address.indexOf(',') + 1);
    if (start === 0) await files.write(path, appDataDirectory(), contents);
    else await files.append(path, appDataDirectory(), contents);
  }
}

/**
 * Archives come from outside, and a path in one could point outside its folder. Unpacking fails at the first
 * such path.
 */
const WITHIN_ITS_FOLDER = {
  filenameValidation: 'balanced',
  // Archives from other systems may have paths with backslashes.
  normalizeFilename: (name: string) => name.replaceAll('\\', '/'),
} as const;

export async function unzip(archive: Blob, folder: string, signal?: AbortSignal) {
  const reader = new ZipReader(new BlobReader(archive), { useWebWorkers: false, ...WITHIN_ITS_FOLDER });
  for await (const entry of reader.getEntriesGenerator()) {
    if (entry.directory) continue;
    await writeBlobToFileAsync(await entry.getData(new BlobWriter()), `${folder}/${entry.filename}`, {
      signal,
    });
  }
  await reader.close();
}
