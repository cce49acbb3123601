import { InputText, type InputTextProps } from './InputText';
import { useTypedDate } from './useTypedDate';

interface InputDateProps extends Omit<InputTextProps, 'type' | 'changeHandler' | 'onChange' | 'onKeyUp'> {
  type?: 'date' | 'time';
  value: string;
  /** called with a text such as "2026-12-31" or "08:30"; `dateFault` tells whether the text is valid */
  onChange: (typed: string) => void;
}

/** A field for a date or a time. Its values have the browser's format, such as "2026-12-31". */
export const InputDate = ({ type = 'date', ...props }: InputDateProps) => (
  <InputText {...props} {...useTypedDate(props)} type={type} />
);
