import { ask } from '~/core/notifications/ask';
import type { AppStore, AppThunk } from '~/core/store/store';
import { fillPlaceholders, type PlaceholderValues } from '~/core/translation/placeholders';
import { translateAsync } from '~/core/translation/translate';

/** A text by its translation key, with the values of its placeholders if it has any. */
export type Message = string | [key: string, values: PlaceholderValues];

const textOf =
  (message: Message): AppThunk<Promise<string>> =>
  async (dispatch) => {
    const [key, values] = typeof message === 'string' ? [message, {}] : message;
    return fillPlaceholders(await dispatch(translateAsync(key)), values);
  };

/** Asks a yes-or-no question, which may consist of several texts; resolves to true for yes. */
export async function askFirst(store: AppStore, ...question: Message[]): Promise<boolean> {
  const texts = await Promise.all(question.map((text) => store.dispatch(textOf(text))));
  const message = texts.join('\n\n');
  return (await store.dispatch(ask<true>((answer) => ({ message, onConfirm: answer(true) })))) ?? false;
}

/** Names what people lose by a save, and asks whether to save all the same. */
export const askAboutLoss = (store: AppStore, losses: Message[]) =>
  askFirst(store, ...losses, 'vyx.admin.recordEditor.SaveQuestion');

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
