import { type CSSProperties, type ReactNode, useId, useState } from 'react';
import { classNames } from '../classNames';
import '../FieldFrame.css';
import { FieldHelp } from '../FieldHelp';
import { type FieldMeta, ValidationError } from '../ValidationError';
import { RichTextEditor } from './RichTextEditor';

interface RichTextProps {
  /** the field of a form */
  input?: { value?: string };
  value?: string;
  label?: ReactNode;
  help?: string;
  /** sets the class `RichText--height…`; the editor keeps its own height */
  height?: number;
  /** follows every change of `value`, not only the first */
  ignoreInitializeValueRule?: boolean;
  /** receives the markup when the focus leaves the field */
  onBlur?: (markup: string) => void;
  customClass?: string;
  style?: CSSProperties;
  meta?: FieldMeta;
}

/**
 * The form field for texts with markup. A form may hand in the stored text after the field was drawn; once that
 * has arrived, what people write is theirs.
 */
export function RichText(props: RichTextProps) {
  const { input, value, label, help, height, ignoreInitializeValueRule, onBlur, customClass } = props;
  const labelId = useId();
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
    <div
      className={classNames('RichText', customClass, height ? `RichText--height${height}` : null)}
      style={props.style}
    >
      <div className="FieldFrame__caption">
        {/* biome-ignore lint/a11y/noLabelWithoutControl: the editor names itself after it */}
        <label className="text-md" id={labelId}>
          {label}
        </label>
        <FieldHelp help={help} />
      </div>
      <RichTextEditor value={shown} onBlur={onBlur} labelledBy={labelId} />
      <ValidationError meta={props.meta} />
    </div>
  );
}
