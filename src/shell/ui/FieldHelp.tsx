/*
 * Turns a field's help, either plain content or an object with its own label and class, into a
 * Help mark, or nothing.
 */
import { Help } from './Help';
import type { FieldProps } from './useField';

/** The question mark beside a caption. */
export function FieldHelp({ help, helperTitle }: Pick<FieldProps, 'help' | 'helperTitle'>) {
  if (!help) return null;
  const { label, customClass } =
    typeof help === 'object' && 'label' in help ? help : { label: help, customClass: undefined };
  return (
    <Help title={helperTitle} customClass={customClass}>
      {label}
    </Help>
  );
}
