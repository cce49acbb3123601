/*
 * Compares the error notices in the store before and after an attempt, so that those a failure
 * adds can be dismissed by id later.
 */
import { difference } from 'es-toolkit';
import { useRef } from 'react';
import { useStore } from 'react-redux';
import type { AppStore } from '~/core/store/store';
import { notificationDismissed, selectUi } from '~/core/store/ui';

/** Dismisses the error notices of failed attempts once a later attempt succeeds. */
export function useFailureNotices() {
  const { dispatch, getState } = useStore() as AppStore;
  // Ids pile up over repeated failures until a success empties the list.
  const failures = useRef<number[]>([]);

  const standing = () =>
    selectUi(getState())
      .notifications.filter(({ type }) => type === 'error')
      .map(({ id }) => id);

  return async (run: () => Promise<boolean>): Promise<boolean> => {
    const before = standing();
    const isThrough = await run();
    // With notices 4 before and 4 and 7 after, only 7 is remembered.
    if (!isThrough) failures.current.push(...difference(standing(), before));
    else for (const id of failures.current.splice(0)) dispatch(notificationDismissed(id));
    return isThrough;
  };
}
