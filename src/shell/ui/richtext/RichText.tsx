import { useState } from 'react';
import { FieldFrame } from '../inputs/FieldFrame';
import { type FieldProps, useField } from '../inputs/useField';
import { RichTextEditor } from './RichTextEditor';

interface RichTextProps extends Omit<FieldProps, 'disabled' | 'changeHandler' | 'onChange' | 'onBlur'> {
  /** props of a form library's field */
  input?: { value?: string };
  value?: string;
  /** only sets the class `RichText--height…`; the editor's height stays */
  height?: number;
  /** limit for the text without markup, checked when the form is saved */
  maxLength?: number;
  /** shows every new `value`, not only the first */
  ignoreInitializeValueRule?: boolean;
  /** called with the markup when the field loses the focus */
  onBlur?: (markup: string) => void;
}

/**
 * Form field for formatted text. The first change of `value` is shown, because stored texts may load after
 * the field; later changes are ignored.
 */
export function RichText(props: RichTextProps) {
  const { input, value, height, ignoreInitializeValueRule, onBlur, ...shared } = props;
  const field = useField(shared);
  const [shown, setShown] = useState(input?.value || value);
  const [lastValue, setLastValue] = useState(value);
  const [hasTakenValue, setHasTakenValue] = useState(false);

  if (value !== lastValue) {
    setLastValue(value);
    if (!hasTakenValue || ignoreInitializeValueRule) {
      setShown(value);
      setHasTakenValue(true);
    }
  }

  return (
    <FieldFrame
      {...shared}
      block="RichText"
      className={height ? `RichText--height${height}` : undefined}
      field={field}
      isGroup
    >
      <RichTextEditor value={shown} onBlur={onBlur} field={field} />
    </FieldFrame>
  );
}
