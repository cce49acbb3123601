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

/** In pixels; nothing by nothing when there is no picture. */
export const getImageSize = (address: string): Promise<{ width: number; height: number }> =>
  loadImage(address).then(
    ({ naturalWidth, naturalHeight }) => ({ width: naturalWidth, height: naturalHeight }),
    () => ({ width: 0, height: 0 }),
  );

/** About 400 kB: screenshots and drawings stay as they are. */
const LIGHT = 400_000;
const LONGEST_SIDE = 1600;

/**
 * A picture as a data address that can travel within a text. Photos have several megabytes, so they become smaller.
 * Rejects when the browser cannot show it.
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
  // The format knows no transparency.
  context.fillStyle = '#fff';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(image, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL('image/jpeg', 0.85);
}
