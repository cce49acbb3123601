import type { AppStore } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { translateAsync } from '~/core/translation/translate';

/** Asks a question by its key; resolves to whether it was answered with yes. One that goes away unanswered was not. */
export async function askFirst(store: AppStore, question: string): Promise<boolean> {
  const message = await store.dispatch(translateAsync(question));
  return new Promise((resolve) => {
    store.dispatch(showAlert({ message, onConfirm: () => resolve(true) }));
    const { alert } = store.getState().ui;
    const stop = store.subscribe(() => {
      if (store.getState().ui.alert === alert) return;
      stop();
      resolve(false);
    });
  });
}
