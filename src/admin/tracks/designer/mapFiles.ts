import { fetchStored } from '~/core/trackMap/storedMap';

/**
 * Reads one of the files that make a map; undefined when there is none by that name. Rejects when the store can't tell.
 */
export type ReadFile = (name: string) => Promise<Blob | undefined>;

export const filesIn =
  (folder: string): ReadFile =>
  (name) =>
    fetchStored(folder, name);

/** The same for a package that is not stored yet. Whatever is no archive has no files. */
export async function filesOf(archive: Blob): Promise<ReadFile> {
  const { BlobReader, BlobWriter, ZipReader } = await import('@zip.js/zip.js');
  const entries = await new ZipReader(new BlobReader(archive)).getEntries().catch(() => []);
  return async (name) => {
    const entry = entries.find(({ filename }) => filename === name);
    // Only pictures are told apart by it, and those that are looked for are photos.
    return entry && !entry.directory ? entry.getData(new BlobWriter('image/jpeg')) : undefined;
  };
}
