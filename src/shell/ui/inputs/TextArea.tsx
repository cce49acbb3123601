import { classNames } from '../display/classNames';
import { CharsLeft } from './CharsLeft';
import { FieldFrame } from './FieldFrame';
import './TextArea.css';
import { type FieldProps, useField } from './useField';

interface TextAreaProps extends FieldProps<HTMLTextAreaElement> {
  value?: string | null;
  placeholder?: string;
  maxLength?: number;
  rows?: number;
  /** prevents changes, such as while the text is being sent */
  readOnly?: boolean;
  spellCheck?: boolean;
  /** class of the `textarea` element */
  className?: string;
}

export function TextArea(props: TextAreaProps) {
  const { maxLength = 1500, rows = 6, className } = props;
  const field = useField<HTMLTextAreaElement, string | null>(props);
  const text = field.value ?? '';
  return (
    <FieldFrame {...props} className={undefined} field={field} block="TextArea">
      <textarea
        className={classNames('FieldFrame__box', className)}
        value={text}
        placeholder={props.placeholder}
        required={props.required}
        readOnly={props.readOnly}
        spellCheck={props.spellCheck}
        autoComplete="off"
        {...{ maxLength, rows }}
        {...field.control}
      />
      {/* Only shown near the limit, because most texts stay far below. */}
      <CharsLeft typed={text} max={maxLength} visible={text.length > maxLength * 0.8} />
    </FieldFrame>
  );
}
