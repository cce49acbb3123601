import { namesOf, type Place } from '~/core/pages';
import type { AppThunk } from '~/core/store/store';
import { dismissAlert, showAlert } from '~/core/store/ui';
import { translateAsync } from '~/core/translation/translate';

/** Whether a place shows what another names, which may name records beside it. */
export function shows(place: Place, wanted: Place): boolean {
  const names = new URLSearchParams(wanted.search);
  return (
    place.pathname === wanted.pathname &&
    namesOf(place.search).every(([name, value]) => names.get(name) === value) &&
    new URLSearchParams(place.search).get('editor') === names.get('editor')
  );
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
