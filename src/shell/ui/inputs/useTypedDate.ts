import { type ChangeEvent, type FocusEvent, type KeyboardEvent, useState } from 'react';
import { dateFault, typedDate } from '~/core/time/dateFault';
import { useTranslate } from '~/core/translation/translate';
import type { FieldProps } from './useField';

interface DateProps<Value> extends Pick<FieldProps, 'disabled' | 'meta' | 'onBlur'> {
  value?: Value;
  /** called with a text such as "2026-12-31"; `dateFault` tells whether the text is valid */
  onChange?: (typed: string) => void;
}

/**
 * Props for a date or time field. The field keeps a date that doesn't exist, and shows the error once people
 * have left it.
 */
export function useTypedDate<Value>({ value, disabled, meta, onBlur, onChange }: DateProps<Value>) {
  const t = useTranslate();
  const [isTyping, setIsTyping] = useState(false);
  const fault = dateFault(value);

  /**
   * Reports two changes that browsers don't report: an incomplete date in an empty field, and the removal of
   * an invalid date.
   */
  function takeUnreported(input: HTMLInputElement, isStillTyping: boolean) {
    const typed = typedDate(input);
    if (dateFault(typed) === fault) return;
    setIsTyping(isStillTyping);
    onChange?.(typed);
  }
  const isShown = !disabled && (!isTyping || Boolean(meta?.touched && meta.error));
  return {
    // An invalid date is passed as an empty value, because browsers then keep the typed text in the field.
    value: fault ? '' : value,
    meta: fault ? { touched: isShown, error: t(fault) } : meta,
    onChange({ target }: ChangeEvent<HTMLInputElement>) {
      setIsTyping(true);
      onChange?.(typedDate(target));
    },
    onKeyUp({ currentTarget }: KeyboardEvent<HTMLInputElement>) {
      takeUnreported(currentTarget, true);
    },
    onBlur(event: FocusEvent<HTMLInputElement>) {
      setIsTyping(false);
      takeUnreported(event.currentTarget, false);
      onBlur?.(event);
    },
  };
}
