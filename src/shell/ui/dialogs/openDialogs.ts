/** Open dialogs, the topmost last. Only the topmost one reacts to the keyboard. */
export const openDialogs: HTMLElement[] = [];

export const topDialog = () => openDialogs.at(-1);
