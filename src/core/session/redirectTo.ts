import { deviceStorage } from '../device/storage';

const STORAGE_KEY = 'redirectTo';

/** Remembers the page to return to after an editor has saved. */
export const saveRedirectTo = (path: string) => deviceStorage.setItem(STORAGE_KEY, path);
export const removeRedirectTo = () => deviceStorage.removeItem(STORAGE_KEY);
