const STORAGE_KEY = 'redirectTo';

/** Remembers a path with its query, so that somebody can be brought back to it after an editor has saved. */
export const saveRedirectTo = (path: string) => localStorage.setItem(STORAGE_KEY, path);
export const readRedirectTo = () => localStorage.getItem(STORAGE_KEY);
export const removeRedirectTo = () => localStorage.removeItem(STORAGE_KEY);
