import type { AppThunk } from '../store/store';
import { type ModalAlert, showAlert } from '../store/ui';

type Question = Pick<ModalAlert, 'message'> & Partial<ModalAlert>;

/**
 * Asks people a question in a dialog. Resolves with their choice, or with undefined if the dialog closes
 * without one.
 */
export const ask =
  <Answer>(
    question: (answer: (given: Answer) => () => void) => Question,
  ): AppThunk<Promise<Answer | undefined>> =>
  (dispatch, getState, { subscribe }) =>
    new Promise((resolve) => {
      dispatch(showAlert(question((given) => () => resolve(given))));
      const { alert } = getState().ui;
      const stop = subscribe(() => {
        if (getState().ui.alert === alert) return;
        stop();
        resolve(undefined);
      });
    });
