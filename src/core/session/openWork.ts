let isThere = () => false;

/** Whether people have typed or ticked something on this page that nobody has saved yet. */
export const hasOpenWork = () => isThere();

/** For the floor that holds such work. */
export const tellOpenWork = (test: () => boolean) => {
  isThere = test;
};
