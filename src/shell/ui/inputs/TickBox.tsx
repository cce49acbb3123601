import type { ChangeEvent } from 'react';
import { useWholeName } from '../display/PartName';
import './TickBox.css';

interface TickBoxProps {
  /** what it ticks, for those who do not see what stands beside it */
  label: string;
  checked?: boolean;
  /** ticked in part, as a group whose members are not all ticked */
  isPartial?: boolean;
  type?: 'checkbox' | 'radio';
  disabled?: boolean;
  id?: string;
  /** the group of a radio button */
  name?: string;
  tabIndex?: number;
  onChange: (event: ChangeEvent<HTMLInputElement>) => void;
}

/** The bare box of lists and trees. Forms use `Checkbox`, which has a caption, a help and an error. */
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
