import { fetchStored } from '~/core/trackMap/storedMap';

/**
 * Reads a file of a map. Resolves to `undefined` if there is no such file, and rejects if that can't be found
 * out.
 */
export type ReadFile = (name: string) => Promise<Blob | undefined>;

export const filesIn =
  (folder: string): ReadFile =>
  (name) =>
    fetchStored(folder, name);

/** Reads the files of a package that is not uploaded yet. Anything but an archive counts as empty. */
export async function filesOf(archive: Blob): Promise<ReadFile> {
  const { BlobReader, BlobWriter, ZipReader } = await import('@zip.js/zip.js');
  const entries = await new ZipReader(new BlobReader(archive)).getEntries().catch(() => []);
  return async (name) => {
    const entry = entries.find(({ filename }) => filename === name);
    // The media type only matters for pictures, and all pictures that are read from packages are photos.
    return entry && !entry.directory ? entry.getData(new BlobWriter('image/jpeg')) : undefined;
  };
}
