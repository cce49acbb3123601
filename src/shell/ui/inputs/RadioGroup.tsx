/*
 * Shows a captioned group of radio buttons of which at most one value is chosen. `useField`
 * supplies the current value and whether it was edited; from these and the fallbacks, each option
 * works out for itself whether it is checked. Choosing one calls the field's shared `onChange`,
 * with the option's value as text.
 */
import type { ReactNode } from 'react';
import { classNames } from '../display/classNames';
import { FieldFrame } from './FieldFrame';
import { Radio } from './Radio';
import './RadioGroup.css';
import { type FieldProps, useField } from './useField';

interface RadioOption {
  value: string | number | boolean;
  label: ReactNode;
  help?: ReactNode;
}

type Choice = string | number | boolean | null;

interface RadioGroupProps extends FieldProps {
  options: RadioOption[];
  value?: Choice;
  /** chosen if there is no `value`, until the first edit */
  initialValue?: Choice;
  /** chosen if there is neither `value` nor `initialValue`; ignores upper and lower case */
  defaultChecked?: string;
  /** shows the options side by side */
  inline?: boolean;
}

type Choices = Pick<RadioGroupProps, 'value' | 'initialValue' | 'defaultChecked'>;

/** Compares values as text, because forms may contain numbers or their texts. */
function isOptionChecked(option: RadioOption, choices: Choices, isEdited: boolean): boolean {
  const { value, initialValue, defaultChecked } = choices;
  // The numbers and booleans 0 and false count as values; only null, undefined and the empty text
  // do not.
  const hasValue = (value ?? '') !== '';
  // With `value` null and `initialValue` 2, the option 2 is checked at first. After an edit,
  // `value` alone counts, so a cleared choice does not jump back to 2.
  const chosen = hasValue || isEdited ? value : (initialValue ?? value);
  if (chosen !== null && chosen !== undefined) return String(option.value) === String(chosen);
  return defaultChecked !== undefined && String(option.value).toLowerCase() === defaultChecked.toLowerCase();
}

export function RadioGroup(props: RadioGroupProps) {
  const field = useField(props);
  // Browsers treat radio buttons with the same name as one group, so the field's id stands in for
  // a missing name. The handlers go to each button, and the remaining attributes describe the
  // group as a whole.
  const { id, name = id, disabled, onChange, onBlur, ...described } = field.control;
  const choices = { ...props, value: field.value };
  return (
    <FieldFrame {...props} block="RadioGroup" captionClass="RadioGroup__label text-md" field={field} isGroup>
      <div
        role="radiogroup"
        aria-labelledby={props.label ? field.captionId : undefined}
        className={classNames('RadioGroup__options', props.inline && 'RadioGroup--inline')}
        {...described}
      >
        {props.options.map((option, index) => (
          <Radio
            key={String(option.value)}
            {...option}
            value={String(option.value)}
            id={`${id}${index}`}
            checked={isOptionChecked(option, choices, field.isEdited)}
            {...{ name, disabled, onChange, onBlur }}
          />
        ))}
      </div>
    </FieldFrame>
  );
}
