import type { Path } from 'react-router';
import type { AppThunk } from '~/core/store/store';
import { dismissAlert, showAlert } from '~/core/store/ui';
import { translateAsync } from '~/core/translation/translate';

export type Place = Pick<Path, 'pathname' | 'search'>;

/** The screen and the records that an address names, without tabs, filters and places in a list. A form stays while it does. */
export function subjectOf({ pathname, search }: Place): string {
  const named = [...new URLSearchParams(search)].filter(([name]) => name === 'editor' || /id$/i.test(name));
  return JSON.stringify([pathname, named.sort()]);
}

/** Asks before what was typed is lost. The result takes the question away again, when nothing is left to lose. */
export const askToLeave =
  (leave: () => void): AppThunk<Promise<() => void>> =>
  async (dispatch, getState) => {
    const message = await dispatch(translateAsync('vyx.admin.editorModal.UnsavedChanges'));
    dispatch(showAlert({ message, onConfirm: leave }));
    const { alert } = getState().ui;
    return () => {
      if (getState().ui.alert === alert) dispatch(dismissAlert());
    };
  };
