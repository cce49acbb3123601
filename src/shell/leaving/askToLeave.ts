import type { AppThunk } from '~/core/store/store';
import { dismissAlert, showAlert } from '~/core/store/ui';
import { translateAsync } from '~/core/translation/translate';

/**
 * Asks whether to drop unsaved work, or whatever the text `question` names. Resolves to a function that
 * closes the question.
 */
export const askToLeave =
  (leave: () => void, question = 'vyx.ui.unsavedchanges'): AppThunk<Promise<() => void>> =>
  async (dispatch, getState) => {
    const message = await dispatch(translateAsync(question));
    dispatch(showAlert({ message, onConfirm: leave }));
    const { alert } = getState().ui;
    return () => {
      if (getState().ui.alert === alert) dispatch(dismissAlert());
    };
  };
