import { type ChangeEvent, useState } from 'react';
import { classNames } from '../display/classNames';
import { OfPart } from '../display/PartName';
import { FieldFrame } from './FieldFrame';
import { FieldHelp } from './FieldHelp';
import './ToggleSwitch.css';
import { type FieldProps, useField } from './useField';

interface ToggleSwitchProps extends Omit<FieldProps, 'onChange' | 'changeHandler'> {
  /** the switch is on if `checked` or `value` is; without both it keeps its own state */
  checked?: unknown;
  value?: unknown;
  /** "sm" or "xs", for forms with many switches */
  size?: string;
  /** "left" puts the caption on the left and the switch at the right end of the row */
  orientation?: string;
  /** keeps caption and switch together in spite of `orientation` */
  removeJustifySpacing?: boolean;
  onChange?: (isOn: boolean, event: ChangeEvent<HTMLInputElement>) => void;
}

/** Stored flags may be texts such as "false". */
const isOnValue = (value: unknown) => Boolean(value) && value !== 'false';

export function ToggleSwitch(props: ToggleSwitchProps) {
  const { checked, value, label, size = 'default', orientation, disabled, onChange } = props;
  const { customClass, style, meta } = props;
  const isGivenOn = isOnValue(checked) || isOnValue(value);
  const [isOn, setIsOn] = useState(isGivenOn);

  // A click moves the switch at once. When the caller renders it again, the switch takes the caller's value.
  const [drawnWith, setDrawnWith] = useState(props);
  if (drawnWith !== props) {
    setDrawnWith(props);
    if (checked !== undefined || value !== undefined) setIsOn(isGivenOn);
  }

  const field = useField({
    ...props,
    onChange(event: ChangeEvent<HTMLInputElement>) {
      setIsOn(event.target.checked);
      onChange?.(event.target.checked, event);
    },
  });

  return (
    <FieldFrame
      data-name={props.name}
      block="ToggleSwitch"
      className={classNames(
        disabled && 'disabled',
        props.removeJustifySpacing && 'ToggleSwitch--removeJustifySpacing',
      )}
      {...{ field, customClass, orientation, style, meta }}
    >
      <label className={`ToggleSwitch__switch ToggleSwitch--${size}`}>
        <input
          type="checkbox"
          role="switch"
          aria-checked={isOn}
          checked={isOn}
          value={value?.toString()}
          {...field.control}
        />
        <span className="ToggleSwitch__switch__slider ToggleSwitch__switch--round" />
      </label>
      <div className="ToggleSwitch__LabelContainer">
        <label
          htmlFor={field.control.id}
          className={classNames('ToggleSwitch__label text-sm text-semibold text-noselect', isOn && 'color-4')}
        >
          {label}
          <OfPart />
        </label>
        <FieldHelp {...props} />
      </div>
    </FieldFrame>
  );
}
