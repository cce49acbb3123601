import { ask } from '~/core/notifications/ask';
import type { AppStore } from '~/core/store/store';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { translateAsync } from '~/core/translation/translate';

/** Asks a yes-or-no question, given by its translation key; resolves to true for yes. */
export async function askFirst(store: AppStore, question: string): Promise<boolean> {
  const message = await store.dispatch(translateAsync(question));
  return (await store.dispatch(ask<true>((answer) => ({ message, onConfirm: answer(true) })))) ?? false;
}

/**
 * Asks which version of some fields to keep after another administrator has changed them too. Resolves to
 * nothing if people close the question.
 */
export async function askWhose(store: AppStore, fields: string[]) {
  const question = await store.dispatch(translateAsync('vyx.admin.recordEditor.ChangedByOthers'));
  return store.dispatch(
    ask<'own' | 'stored'>((answer) => ({
      message: fillPlaceholders(question, { fields: fields.join(', ') }),
      onConfirm: answer('own'),
      onDismiss: answer('stored'),
      onEscape: () => undefined,
      answers: {
        confirm: 'vyx.admin.recordEditor.KeepOwn',
        dismiss: 'vyx.admin.recordEditor.TakeStored',
      },
    })),
  );
}
