/*
 * Draws a controlled one-line input in a FieldFrame, with an optional icon button and a count of
 * characters. The shown text is worked out on each render from value, initialValue and whether the
 * user has edited yet. That flag is the only state kept here, so the caller must store each change
 * and pass it back as value.
 */
import { type ChangeEvent, type FocusEvent, type KeyboardEvent, type Ref, useState } from 'react';
import { CharsLeft } from './CharsLeft';
import { classNames } from './classNames';
import { FieldFrame, type FieldProps, useFieldIds } from './FieldFrame';
import { Icon, type IconName } from './Icon';
import { IconClickable } from './IconClickable';
import './InputText.css';

export interface InputTextProps extends FieldProps {
  value?: string | number | null;
  /** shown until the first edit, while there is no value */
  initialValue?: string | number | null;
  placeholder?: string;
  /**
   * Packed with help into one object, which FieldHelp takes apart again.
   */
  helpCustomClass?: string;
  /**
   * Takes the place of onChange; where both are given, onChange is not called.
   */
  changeHandler?: (event: ChangeEvent<HTMLInputElement>) => void;
  onChange?: (event: ChangeEvent<HTMLInputElement>) => void;
  onBlur?: (event: FocusEvent<HTMLInputElement>) => void;
  onKeyUp?: (event: KeyboardEvent<HTMLInputElement>) => void;
  type?: string;
  /** class of the input itself */
  className?: string;
  maxLength?: number;
  /**
   * A key of SIZES; other texts add no class.
   */
  size?: string;
  rightIcon?: IconName;
  rightIconOnClick?: () => void;
  /** what the icon does, in words */
  rightIconLabel?: string;
  /** marks the value valid or invalid */
  isValidate?: boolean;
  setRef?: Ref<HTMLInputElement>;
  /** what browsers may fill in; nothing without it */
  autoComplete?: string;
}

const SIZES: Record<string, string> = { small: 'InputText--sm', medium: 'InputText--md' };

/** The calendar day of a date text, as the browser's date field wants it. */
function dayOf(value: string): string {
  // Date-only text is read as UTC and written back as UTC, so "2024-03-05" stays the same day in
  // any time zone. Text that is no date is returned unchanged, since toISOString would throw on
  // it.
  const date = new Date(value);
  return Number.isNaN(date.getTime()) ? value : date.toISOString().slice(0, 10);
}

/**
 * The value wins unless it is empty: 0 becomes "0" and is shown. With an empty value and
 * initialValue "abc", "abc" shows before the first edit and nothing after it, so that clearing the
 * field does not bring the initial text back.
 */
function shownText({ value, initialValue, type }: InputTextProps, isEdited: boolean): string {
  const text = String(value ?? '');
  if (text) return type === 'date' ? dayOf(text) : text;
  return isEdited ? '' : String(initialValue ?? '');
}

/** A line of text. */
export function InputText(props: InputTextProps) {
  const { type = 'text', maxLength, rightIcon, isValidate, changeHandler, onChange, helpCustomClass } = props;
  const { controlId, errorId, described } = useFieldIds(props);
  const [isEdited, setIsEdited] = useState(false);
  const text = shownText(props, isEdited);

  return (
    <FieldFrame
      {...props}
      {...(helpCustomClass && { help: { label: props.help, customClass: helpCustomClass } as never })}
      className={classNames('InputText', SIZES[props.size ?? ''], rightIcon && 'InputText--rightIcon')}
      controlId={controlId}
      errorId={errorId}
      captionMark={isValidate !== undefined && <ValidMark isValid={isValidate} />}
    >
      <div className="InputText__box">
        <input
          ref={props.setRef}
          id={controlId}
          name={props.id ?? props.name}
          className={classNames('FieldFrame__box', props.className)}
          data-testid={props.testId}
          type={type}
          value={text}
          placeholder={props.placeholder}
          maxLength={maxLength}
          required={props.required}
          disabled={props.disabled}
          autoComplete={props.autoComplete ?? 'new-password'}
          onChange={(event) => {
            setIsEdited(true);
            (changeHandler ?? onChange)?.(event);
          }}
          onBlur={props.onBlur}
          onKeyUp={props.onKeyUp}
          {...described}
        />
        {rightIcon && (
          <IconClickable
            icon={rightIcon}
            label={props.rightIconLabel ?? ''}
            onClick={props.rightIconOnClick}
          />
        )}
      </div>
      {maxLength && <CharsLeft typed={text} max={maxLength} visible />}
    </FieldFrame>
  );
}

/**
 * Drawn in the caption row, which FieldFrame leaves out without label or help.
 */
function ValidMark({ isValid }: { isValid: boolean }) {
  return (
    <span className={`icon-validate icon-validate--${isValid ? 'valid' : 'invalid'}`}>
      <Icon name={isValid ? 'check-circle' : 'times-circle'} />
    </span>
  );
}
