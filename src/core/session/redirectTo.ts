import { deviceStorage } from '../device/storage';

const STORAGE_KEY = 'redirectTo';

/** Remembers a path with its query, to return to it after an editor has saved. */
export const saveRedirectTo = (path: string) => deviceStorage.setItem(STORAGE_KEY, path);
export const removeRedirectTo = () => deviceStorage.removeItem(STORAGE_KEY);
