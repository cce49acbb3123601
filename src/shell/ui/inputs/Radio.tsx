/*
 * Pairs a radio button with its label and optional help; clicking the label chooses the button
 * only if callers pass an `id`, which ties the two.
 */
import type { ComponentProps, ReactNode } from 'react';
import { FieldHelp } from './FieldHelp';
import './TickBox.css';

interface RadioProps extends ComponentProps<'input'> {
  label: ReactNode;
  help?: ReactNode;
}

export function Radio({ label, help, ...input }: RadioProps) {
  return (
    <div className="Radio">
      <input {...input} type="radio" className="text-md TickBox" />
      <label htmlFor={input.id} className="text-md text-noselect">
        {label}
      </label>
      <FieldHelp {...{ help, label }} />
    </div>
  );
}
