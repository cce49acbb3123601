let isThere = () => false;

/** Whether the page holds typed or selected data that is not saved yet. */
export const hasOpenWork = () => isThere();

/** Sets the test that tells whether the administration has unsaved changes. */
export const tellOpenWork = (test: () => boolean) => {
  isThere = test;
};
