/*
 * Draws a set of Radio options under one caption, with help and error. On each render
 * isOptionChecked compares every option with the props, and no choice is stored here, so the
 * caller must pass a change back as value. The control's id is the base of the caption's id and
 * the options' ids, and is also the name the options share, by which the browser treats them as
 * one group.
 */
import type { ChangeEvent, ReactNode } from 'react';
import { classNames } from './classNames';
import { FieldHelp, type FieldProps, useFieldIds } from './FieldFrame';
import { Radio } from './Radio';
import './RadioGroup.css';
import { ValidationError } from './ValidationError';

export interface RadioOption {
  value: string | number;
  label: ReactNode;
  help?: ReactNode;
}

type Choice = string | number | boolean | null;

export interface RadioGroupProps extends FieldProps {
  options: RadioOption[];
  value?: Choice;
  initialValue?: Choice;
  /** chosen while there is neither; compared without regard to letter case */
  defaultChecked?: string;
  inline?: boolean;
  /**
   * Used instead of onChange where both are given.
   */
  changeHandler?: (event: ChangeEvent<HTMLInputElement>) => void;
  onChange?: (event: ChangeEvent<HTMLInputElement>) => void;
}

/**
 * Unlike a plain condition it lets 0, false and the empty text count as given.
 */
const isGiven = (choice: unknown) => choice !== null && choice !== undefined;

export function isOptionChecked(
  option: RadioOption,
  { value, initialValue, defaultChecked }: Pick<RadioGroupProps, 'value' | 'initialValue' | 'defaultChecked'>,
): boolean {
  const hasValue = isGiven(value) && value !== '';
  // An empty value gives way to an initial one, but without one it stays the choice and is
  // compared like any other.
  const chosen = hasValue || !isGiven(initialValue) ? value : initialValue;
  // As text, so that true finds the option "true" and 1 finds "1".
  if (isGiven(chosen)) return String(option.value) === String(chosen);
  return defaultChecked !== undefined && String(option.value).toLowerCase() === defaultChecked.toLowerCase();
}

export function RadioGroup(props: RadioGroupProps) {
  const { options, label, inline, disabled, customClass, style, meta, changeHandler, onChange } = props;
  const { controlId, errorId, described } = useFieldIds(props);
  const labelId = `${controlId}-label`;
  return (
    <div
      className={classNames('RadioGroup', customClass)}
      style={style}
      role="radiogroup"
      aria-labelledby={label ? labelId : undefined}
      {...described}
    >
      <div className="RadioGroup__label text-md">
        <span id={labelId} className={props.required ? 'required--field' : undefined}>
          {label}
        </span>
        <FieldHelp {...props} />
      </div>
      <div className={classNames('RadioGroup__options', inline && 'RadioGroup--inline')}>
        {options.map((option, index) => (
          <Radio
            key={option.value}
            {...option}
            id={`${controlId}${index}`}
            name={controlId}
            checked={isOptionChecked(option, props)}
            disabled={disabled}
            onChange={changeHandler ?? onChange ?? (() => {})}
          />
        ))}
      </div>
      <ValidationError meta={meta} id={errorId} />
    </div>
  );
}
