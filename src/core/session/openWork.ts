let isThere = () => false;

/** Whether the page holds typed or ticked work that is not saved yet. */
export const hasOpenWork = () => isThere();

/** For the floor that holds such work. */
export const tellOpenWork = (test: () => boolean) => {
  isThere = test;
};
