/** How long a file can be saved. Safari asks people first, and reads the file after they have agreed. */
const SAVABLE_MS = 60_000;

declare global {
  interface Navigator {
    /** true in applications on the home screen of an iPhone or iPad */
    standalone?: boolean;
  }
}

function download(file: Blob, name: string) {
  const address = URL.createObjectURL(file);
  const link = document.createElement('a');
  link.href = address;
  link.download = name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(address), SAVABLE_MS);
}

/**
 * Saves a file through the browser's downloads. Applications on an iPhone's home screen have none, so people
 * choose there where the file goes.
 */
export function saveFile(file: Blob, name: string) {
  const files = [new File([file], name, { type: file.type })];
  if (!navigator.standalone || !navigator.canShare?.({ files })) return download(file, name);
  navigator.share({ files }).catch((error: Error) => {
    // Safari refuses `share` if more than some five seconds have passed since the tap.
    if (error.name === 'NotAllowedError') download(file, name);
  });
}
