/**
 * Reads a file as text. The file store may send an error message in place of the file, which counts as a
 * failure.
 */
export async function readBlobAsText(blob: Blob): Promise<string> {
  const text = await blob.text();
  if (text.includes('AccessDenied')) throw new Error('The file store refused the file.');
  return text;
}

/** Converts a file to a data URL, such as for a preview before its upload. */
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

/** Size in pixels; 0 by 0 if the picture cannot be loaded. */
export const getImageSize = (address: string): Promise<{ width: number; height: number }> =>
  loadImage(address).then(
    ({ naturalWidth, naturalHeight }) => ({ width: naturalWidth, height: naturalHeight }),
    () => ({ width: 0, height: 0 }),
  );

/**
 * Longest data URL that stays unchanged, as for screenshots and drawings. Pictures with a longer one are made
 * smaller.
 */
const LIGHT = 400_000;
const LONGEST_SIDE = 1600;

/**
 * Converts a picture to a data URL that is small enough to be part of a text. Rejects if the browser cannot
 * show the picture.
 */
export async function pictureToDataUrl(file: Blob): Promise<string> {
  const address = await fileToDataUrl(file);
  const image = await loadImage(address);
  if (address.length <= LIGHT) return address;
  const { naturalWidth, naturalHeight } = image;
  const scale = Math.min(1, LONGEST_SIDE / Math.max(naturalWidth, naturalHeight));
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(naturalWidth * scale);
  canvas.height = Math.round(naturalHeight * scale);
  const context = canvas.getContext('2d');
  if (!context) return address;
  // JPEG has no transparency, and transparent parts would turn black.
  context.fillStyle = '#fff';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(image, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL('image/jpeg', 0.85);
}
