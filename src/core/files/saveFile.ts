/** How long a file can be saved. Safari asks people first, and reads the file after they have agreed. */
const SAVABLE_MS = 60_000;

/** Saves a file through the browser's downloads. */
export function saveFile(file: Blob, name: string) {
  const address = URL.createObjectURL(file);
  const link = document.createElement('a');
  link.href = address;
  link.download = name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(address), SAVABLE_MS);
}
