/*
 * Draws a radio input with its caption and help. It holds no state: checked decides, and the
 * caller must change it on onChange.
 */
import type { ChangeEvent, ReactNode } from 'react';
import { FieldHelp } from './FieldFrame';

interface RadioProps {
  /**
   * Ties the caption to the input, so it must be unique on the page.
   */
  id: string;
  /** the group it belongs to */
  name: string;
  value: string | number;
  label: ReactNode;
  help?: ReactNode;
  checked: boolean;
  disabled?: boolean;
  onChange: (event: ChangeEvent<HTMLInputElement>) => void;
}

/** One option of a group. */
export function Radio({ id, label, help, ...input }: RadioProps) {
  return (
    <div className="Radio">
      <input type="radio" id={id} className="text-md" {...input} />
      <label htmlFor={id} className="text-md text-noselect">
        {label}
      </label>
      <FieldHelp help={help} />
    </div>
  );
}
