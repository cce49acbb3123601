/**
 * Packs one file into a ZIP archive in memory, loading the library when first needed.
 */
export async function zipFileToBlob(name: string, file: Blob): Promise<Blob> {
  const { BlobReader, BlobWriter, ZipWriter } = await import('@zip.js/zip.js');
  const archive = new ZipWriter(new BlobWriter('application/zip'));
  await archive.add(name, new BlobReader(file));
  return archive.close();
}
