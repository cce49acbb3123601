import { type KeyboardEvent, useState } from 'react';
import { getGeneralCatchError } from '~/core/http/errors';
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
  /** the text of an option that is being edited */
  start?: string;
  /** that text is only a suggestion: typing replaces it */
  isSuggested?: boolean;
  /** called with the row's text at each change */
  onType?: (text: string) => void;
  /** saves the text; may take its time */
  onConfirm: (text: string) => unknown;
  /** called when the text is saved or given up; without it the row stays for the next option */
  onEnd?: () => void;
}

/** A row in which an option is written. What could not be saved stays. */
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
      getGeneralCatchError(error);
    }
    setIsSaving(false);
  }

  function handleKey(event: KeyboardEvent) {
    const act = { Enter: confirm, Escape: onEnd }[event.key];
    if (!act || !(event.target instanceof HTMLInputElement)) return;
    // Enter would send the form around the list, Escape close the dialog.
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
        size="3"
        icon="check"
        label={t('vyx.admin.Modal.BtnConfirm')}
        disabled={!text || isSaving}
        clickHandler={confirm}
      />
      {onEnd && (
        <Button type="2" size="3" icon="times" label={t('vyx.admin.Modal.BtnCancel')} clickHandler={onEnd} />
      )}
    </div>
  );
}
