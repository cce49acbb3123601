import type { ChangeEvent } from 'react';
import { useWholeName } from '../display/PartName';
import './TickBox.css';

interface TickBoxProps {
  /** accessible name */
  label: string;
  checked?: boolean;
  /** partly ticked, for groups with ticked and unticked members */
  isPartial?: boolean;
  type?: 'checkbox' | 'radio';
  disabled?: boolean;
  id?: string;
  /** name of the radio button's group */
  name?: string;
  tabIndex?: number;
  onChange: (event: ChangeEvent<HTMLInputElement>) => void;
}

/**
 * A checkbox or radio button for lists and trees. Forms use `Checkbox`, which has a caption, a help and an
 * error.
 */
export function TickBox({ label, isPartial = false, type = 'checkbox', ...input }: TickBoxProps) {
  return (
    <input
      type={type}
      className="TickBox"
      aria-label={useWholeName(label)}
      ref={(box) => {
        if (box) box.indeterminate = isPartial;
      }}
      {...input}
    />
  );
}
