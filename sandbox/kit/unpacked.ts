/*
 * Reads a ZIP file in the memory of the process and returns the name and bytes of each file in it,
 * without folders.
 */
import { BlobReader, Uint8ArrayWriter, ZipReader } from '@zip.js/zip.js';
import { refuse } from './refusal';

/** Unpacks a ZIP file. Refuses paths that lead out of its folder. */
export async function unpacked(file: File) {
  const reader = new ZipReader(new BlobReader(file));
  const all = await reader.getEntries().catch(() => {
    throw refuse(400, 'Este arquivo compactado não pôde ser aberto. Envie um arquivo ZIP.');
  });
  const entries = all.filter(({ directory }) => !directory);
  // Both kinds of slash separate folders, so `a\..\b` is refused, while a name such as `a..b`
  // passes.
  if (entries.some(({ filename }) => filename.split(/[\\/]/).includes('..')))
    throw refuse(400, 'Este arquivo compactado não é permitido.');
  return Promise.all(
    entries.map(async (entry) => ({
      name: entry.filename.replace(/^\/+/, ''),
      bytes: entry.directory ? new Uint8Array() : await entry.getData(new Uint8ArrayWriter()),
    })),
  );
}
