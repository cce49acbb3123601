import { useState } from 'react';
import { FieldFrame } from '../inputs/FieldFrame';
import { type FieldProps, useField } from '../inputs/useField';
import { RichTextEditor } from './RichTextEditor';

interface RichTextProps extends Omit<FieldProps, 'disabled' | 'changeHandler' | 'onChange' | 'onBlur'> {
  /** the field of a form */
  input?: { value?: string };
  value?: string;
  /** sets the class `RichText--height…`; the editor keeps its own height */
  height?: number;
  /** the most characters, without the markup; the save checks it */
  maxLength?: number;
  /** follows every change of `value`, not only the first */
  ignoreInitializeValueRule?: boolean;
  /** receives the markup when the focus leaves the field */
  onBlur?: (markup: string) => void;
}

/**
 * The form field for texts with markup. A form may hand in the stored text after the field was drawn; once that
 * has arrived, what people write is theirs.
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
