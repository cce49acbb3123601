import { type KeyboardEvent, useState } from 'react';
import { logFailure } from '~/core/log';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '../buttons/Button';
import { InputText } from './InputText';

const focus = (input: HTMLInputElement | null) => input?.focus();

function focusAll(input: HTMLInputElement | null) {
  input?.focus();
  input?.select();
}

interface OptionTextRowProps {
  placeholder: string;
  /** text of the option that is being edited */
  start?: string;
  /** the text is only a suggestion, so it is selected and typing replaces it */
  isSuggested?: boolean;
  /** called with the text at every change */
  onType?: (text: string) => void;
  /** saves the text; may return a promise */
  onConfirm: (text: string) => unknown;
  /** called after saving or cancelling; without it, the row stays open for the next option */
  onEnd?: () => void;
}

/** A row to type an option's text. The text stays if saving fails. */
export function OptionTextRow(props: OptionTextRowProps) {
  const { placeholder, start = '', isSuggested, onType, onConfirm, onEnd } = props;
  const t = useTranslate();
  const [text, setText] = useState(start);
  const [isSaving, setIsSaving] = useState(false);

  async function confirm() {
    if (!text || isSaving) return;
    setIsSaving(true);
    try {
      await onConfirm(text);
      setText('');
      onEnd?.();
    } catch (error) {
      logFailure(error);
    }
    setIsSaving(false);
  }

  function handleKey(event: KeyboardEvent) {
    const act = { Enter: confirm, Escape: onEnd }[event.key];
    if (!act || !(event.target instanceof HTMLInputElement)) return;
    // Enter would submit the surrounding form, and Escape would close the dialog.
    event.preventDefault();
    act();
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the keys belong to the field inside
    <div className="SelectDynamicModal__text" onKeyDown={handleKey}>
      <InputText
        setRef={onEnd && (isSuggested ? focusAll : focus)}
        placeholder={placeholder}
        value={text}
        onChange={({ target }) => {
          setText(target.value);
          onType?.(target.value);
        }}
      />
      <Button
        size="tiny"
        icon="check"
        label={t('vyx.admin.Modal.BtnConfirm')}
        disabled={!text || isSaving}
        clickHandler={confirm}
      />
      {onEnd && (
        <Button
          look="outlined"
          size="tiny"
          icon="times"
          label={t('vyx.admin.Modal.BtnCancel')}
          clickHandler={onEnd}
        />
      )}
    </div>
  );
}
