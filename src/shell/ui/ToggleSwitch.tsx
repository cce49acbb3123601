/*
 * Draws a labelled checkbox as a switch that keeps its own on/off state, so it also works without
 * `onChange`. A click updates this state first and then informs the caller; a changed `checked`
 * replaces it during rendering.
 */
import { type ChangeEvent, useState } from 'react';
import { classNames } from './classNames';
import { FieldHelp, type FieldProps, useFieldIds } from './FieldFrame';
import './ToggleSwitch.css';

export interface ToggleSwitchProps extends Omit<FieldProps, 'meta' | 'required'> {
  checked?: boolean;
  value?: unknown;
  size?: string;
  orientation?: string;
  removeJustifySpacing?: boolean;
  /**
   * Runs on clicks only, not when a new `checked` turns the switch.
   */
  onChange?: (isOn: boolean, event: ChangeEvent<HTMLInputElement>) => void;
}

/** On or off, at once. */
export function ToggleSwitch(props: ToggleSwitchProps) {
  const { checked = false, value, label, size = 'default', disabled = false, onChange } = props;
  const { controlId } = useFieldIds(props);
  // `given` remembers the last `checked` seen, so that only a change of it overrides a click.
  const [state, setState] = useState({ isOn: checked || Boolean(value), given: checked });
  // The caller's word counts whenever it changes.
  if (state.given !== checked) setState({ isOn: checked, given: checked });
  // A truthy `value` shows the switch as on, even if `checked` is false or a click has just stored
  // false.
  const isOn = state.isOn || Boolean(value);

  return (
    <div
      data-name={props.name}
      className={classNames(
        'ToggleSwitch',
        props.customClass,
        props.orientation === 'left' && 'ToggleSwitch--left',
        disabled && 'disabled',
        props.removeJustifySpacing && 'ToggleSwitch--removeJustifySpacing',
      )}
      style={props.style}
    >
      <label className={`ToggleSwitch__switch ToggleSwitch--${size}`}>
        <input
          type="checkbox"
          role="switch"
          aria-checked={isOn}
          id={controlId}
          data-testid={props.testId}
          checked={isOn}
          disabled={disabled}
          onChange={(event) => {
            // If `checked` stays false after switching on, `given` still equals it and the switch
            // remains on.
            setState({ isOn: event.target.checked, given: checked });
            onChange?.(event.target.checked, event);
          }}
        />
        <span className="ToggleSwitch__switch__slider ToggleSwitch__switch--round" />
      </label>
      <div className="ToggleSwitch__LabelContainer">
        <label
          htmlFor={controlId}
          className={classNames('ToggleSwitch__label text-sm text-semibold text-noselect', isOn && 'color-4')}
        >
          {label}
        </label>
        <FieldHelp {...props} />
      </div>
    </div>
  );
}
