import { BlobReader, BlobWriter, ZipReader } from '@zip.js/zip.js';
import { appDataDirectory } from '~/core/files/offlineFiles';
import { fileToDataUrl } from '~/core/files/readFile';
import { deviceFiles } from './deviceCopy';

/** 6 MiB: a whole number of Base64 groups, so that the pieces make one text. */
const CHUNK_SIZE = 6 * 1024 * 1024;

interface Writing {
  /** told which part of the file is written, before each further piece of a large one */
  onWritten?: (share: number) => void;
  signal?: AbortSignal;
}

/** Writes a file piece by piece, since a large one as a single text would fill a phone's memory. */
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

/** An archive comes from outside, and its paths could name any place on the device: it fails with the first that does. */
const WITHIN_ITS_FOLDER = {
  filenameValidation: 'balanced',
  // Some tools write paths as their own system does.
  normalizeFilename: (name: string) => name.replaceAll('\\', '/'),
} as const;

/** Unpacks an archive into a folder, an entry at a time. */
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
