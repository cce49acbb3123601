import { ask } from '~/core/notifications/ask';
import type { AppStore } from '~/core/store/store';
import { fillPlaceholders, type PlaceholderValues } from '~/core/translation/placeholders';
import { translateAsync } from '~/core/translation/translate';

/** A question by its translation key, with the values of its placeholders if it has any. */
export type Question = string | [key: string, values: PlaceholderValues];

/** Asks a yes-or-no question; resolves to true for yes. */
export async function askFirst(store: AppStore, question: Question): Promise<boolean> {
  const [key, values] = typeof question === 'string' ? [question, {}] : question;
  const message = fillPlaceholders(await store.dispatch(translateAsync(key)), values);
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
