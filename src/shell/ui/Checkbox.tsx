/*
 * Draws a checkbox with caption, help and error, and keeps no state of its own: the tick follows
 * from the props on each render, so a caller must feed a change back through them to make it
 * visible. useFieldIds gives the ids that tie the input to its caption and error.
 */
import type { ChangeEvent, FocusEvent } from 'react';
import { Placeholder } from '~/core/translation/Placeholder';
import './Checkbox.css';
import { classNames } from './classNames';
import { FieldHelp, type FieldProps, useFieldIds } from './FieldFrame';
import { ValidationError } from './ValidationError';

/**
 * Compared as text, because the text 'false' would count as true in a plain condition.
 */
type Ticked = boolean | 'true' | 'false' | null;

export interface CheckboxProps extends FieldProps {
  /**
   * Null passes the decision on but false does not: checked false with value true stays unticked.
   */
  checked?: Ticked;
  value?: Ticked;
  initialValue?: Ticked;
  /**
   * Replaces onChange where both are given.
   */
  changeHandler?: (event: ChangeEvent<HTMLInputElement>) => void;
  onChange?: (event: ChangeEvent<HTMLInputElement>) => void;
  onBlur?: (event: FocusEvent<HTMLInputElement>) => void;
}

/** The first of the three that is given decides. */
const isTicked = ({ checked, value, initialValue }: CheckboxProps) =>
  String(checked ?? value ?? initialValue) === 'true';

export function Checkbox(props: CheckboxProps) {
  const { label, required, disabled, customClass, style, meta, changeHandler, onChange, onBlur } = props;
  const { controlId, errorId, described } = useFieldIds(props);
  return (
    <div className={classNames('Checkbox', customClass)} style={style}>
      <label className="Checkbox--container">
        <input
          type="checkbox"
          id={controlId}
          name={props.id ?? props.name}
          className="text-md"
          data-testid={props.testId}
          checked={isTicked(props)}
          disabled={disabled}
          onChange={changeHandler ?? onChange ?? (() => {})}
          onBlur={onBlur}
          {...described}
        />
        <span className="Checkbox--checkmark" />
      </label>
      <label
        htmlFor={controlId}
        className={classNames('text-md text-noselect', required && 'required--field')}
      >
        <Placeholder>{label}</Placeholder>
      </label>
      <FieldHelp {...props} />
      <ValidationError meta={meta} id={errorId} />
    </div>
  );
}
