/** A folder's path below the company's, from one that the file store names; empty for the company's own. */
export const folderBelow = (customerId: string, path: string) =>
  path === customerId ? '' : path.replace(new RegExp(`^/*${customerId}/`, 'i'), '');

/** The folder around one; the company's own when there is none. */
export const folderAround = (path: string) => path.slice(0, Math.max(path.lastIndexOf('/'), 0));
