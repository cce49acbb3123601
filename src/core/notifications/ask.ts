import type { AppThunk } from '../store/store';
import { type ModalAlert, showAlert } from '../store/ui';

type Question = Pick<ModalAlert, 'message'> & Partial<ModalAlert>;

/** Resolves once the open alert has closed. */
export const alertClosed =
  (): AppThunk<Promise<void>> =>
  (_, getState, { subscribe }) =>
    new Promise((resolve) => {
      const { alert } = getState().ui;
      if (!alert) return resolve();
      const stop = subscribe(() => {
        if (getState().ui.alert === alert) return;
        stop();
        resolve();
      });
    });

/**
 * Asks people a question in a dialog. Resolves with their choice, or with undefined if the dialog closes
 * without one.
 */
export const ask =
  <Answer>(
    question: (answer: (given: Answer) => () => void) => Question,
  ): AppThunk<Promise<Answer | undefined>> =>
  (dispatch) =>
    new Promise((resolve) => {
      dispatch(showAlert(question((given) => () => resolve(given))));
      dispatch(alertClosed()).then(() => resolve(undefined));
    });
