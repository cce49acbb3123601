/** A file's text. The file store tells of a refusal in a text, too; that one fails. */
export async function readBlobAsText(blob: Blob): Promise<string> {
  const text = await blob.text();
  if (text.includes('AccessDenied')) throw new Error('The file store refused the file.');
  return text;
}

/** A file as a data address, such as for a preview before its upload. */
export const fileToDataUrl = (file: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });

export const loadImage = (address: string) =>
  new Promise<HTMLImageElement>((resolve, reject) => {
    const image = new Image();
    image.onload = () => resolve(image);
    image.onerror = reject;
    image.src = address;
  });

/** Resolves with the address once its picture can be shown at once. */
export const preloadImage = (address: string) => loadImage(address).then(() => address);

/** In pixels; nothing by nothing when there is no picture. */
export const getImageSize = (address: string): Promise<{ width: number; height: number }> =>
  loadImage(address).then(
    ({ naturalWidth, naturalHeight }) => ({ width: naturalWidth, height: naturalHeight }),
    () => ({ width: 0, height: 0 }),
  );
