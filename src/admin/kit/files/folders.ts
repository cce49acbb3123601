/**
 * Turns a full path from the file store into a path below the company's folder; empty for that folder itself.
 */
export const folderBelow = (customerId: string, path: string) =>
  path === customerId ? '' : path.replace(new RegExp(`^/*${customerId}/`, 'i'), '');

/** Path of the parent folder; empty for the company's folder. */
export const folderAround = (path: string) => path.slice(0, Math.max(path.lastIndexOf('/'), 0));
