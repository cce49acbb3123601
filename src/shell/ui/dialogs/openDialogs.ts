/** The open dialogs, the topmost last. Only that one answers the keyboard. */
export const openDialogs: HTMLElement[] = [];

export const topDialog = () => openDialogs.at(-1);
