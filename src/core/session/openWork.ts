let isThere = () => false;

/** Whether the page holds typed or selected data that is not saved yet. */
export const hasOpenWork = () => isThere();

/** Lets the administration tell `hasOpenWork` whether something is unsaved. */
export const tellOpenWork = (test: () => boolean) => {
  isThere = test;
};
