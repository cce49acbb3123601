import type { AppStore } from '~/core/store/store';
import { type ModalAlert, showAlert } from '~/core/store/ui';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { translateAsync } from '~/core/translation/translate';

/** Raises a question; resolves to its answer, or to nothing when it goes away without one. */
const ask = <Answer>(
  store: AppStore,
  question: (answer: (given: Answer) => () => void) => Pick<ModalAlert, 'message'> & Partial<ModalAlert>,
) =>
  new Promise<Answer | undefined>((resolve) => {
    store.dispatch(showAlert(question((given) => () => resolve(given))));
    const { alert } = store.getState().ui;
    const stop = store.subscribe(() => {
      if (store.getState().ui.alert === alert) return;
      stop();
      resolve(undefined);
    });
  });

/** Asks a question by its key; resolves to whether it was answered with yes. */
export async function askFirst(store: AppStore, question: string): Promise<boolean> {
  const message = await store.dispatch(translateAsync(question));
  return (await ask<true>(store, (answer) => ({ message, onConfirm: answer(true) }))) ?? false;
}

/** Asks whose version of some fields holds, which somebody else has changed, too; there is a way out that chooses neither. */
export async function askWhose(store: AppStore, fields: string[]) {
  const question = await store.dispatch(translateAsync('vyx.admin.recordEditor.ChangedByOthers'));
  return ask<'own' | 'stored'>(store, (answer) => ({
    message: fillPlaceholders(question, { fields: fields.join(', ') }),
    onConfirm: answer('own'),
    onDismiss: answer('stored'),
    onEscape: () => undefined,
    answers: {
      confirm: 'vyx.admin.recordEditor.KeepOwn',
      dismiss: 'vyx.admin.recordEditor.TakeStored',
    },
  }));
}
