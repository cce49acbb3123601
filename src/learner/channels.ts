/**
 * Where people of an environment talk. The sign-in page carries the names of all files that its own table leads to;
 * those of these screens stand here.
 */
export const openBoard = () => import('./board/DirectChannel');
export const openExternalApp = () => import('./externalApps/ExternalApp');
export const openForum = () => import('./externalApps/Forum');
