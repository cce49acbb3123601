import { type KeyboardEvent, type Ref, useState } from 'react';
import { isNativeApp } from '~/core/device/nativeShell';
import { isSafari } from '~/core/device/platform';
import { IconClickable } from '../buttons/IconClickable';
import { classNames } from '../display/classNames';
import { Icon, type IconName } from '../display/Icon';
import { CharsLeft } from './CharsLeft';
import { FieldFrame, type FieldLayout } from './FieldFrame';
import './InputText.css';
import type { ActionIcon } from '../buttons/iconActions';
import { type FieldProps, useField } from './useField';

export interface InputTextProps extends FieldProps, Pick<FieldLayout, 'size' | 'isCaptionHidden'> {
  value?: string | number | null;
  /** shown if there is no `value`, until the first edit */
  initialValue?: string | number | null;
  placeholder?: string;
  /** class of the help's tooltip */
  helpCustomClass?: string;
  onKeyUp?: (event: KeyboardEvent<HTMLInputElement>) => void;
  /** as in HTML; "date" also accepts values with a time */
  type?: string;
  /** class of the `input` element */
  className?: string;
  /** also shows how many characters are left */
  maxLength?: number;
  rightIcon?: IconName;
  rightIconOnClick?: () => void;
  /** accessible name of `rightIcon`; well-known icons already have one */
  rightIconLabel?: string;
  /** for texts that people only read or copy */
  readOnly?: boolean;
  /** marks the value as valid or invalid */
  isValidate?: boolean;
  setRef?: Ref<HTMLInputElement>;
  /** as in HTML; by default, browsers fill in nothing */
  autoComplete?: string;
  /** first part of the style classes, for controls that are built on this one */
  block?: string;
}

/**
 * Day in the format of the browser's date field. Texts such as "05/03/2026" start with the day. A moment with
 * a time zone gives its day in UTC.
 */
function dayOf(text: string): string {
  const [, day, month, year] = /^(\d{2})\/(\d{2})\/(\d{4})/.exec(text) ?? [];
  if (year) return `${year}-${month}-${day}`;
  const isWithoutZone = /^\d{4}-\d{2}-\d{2}(T[\d:.]+)?$/.test(text);
  const date = new Date(isWithoutZone ? text.slice(0, 10) : text);
  return Number.isNaN(date.getTime()) ? text : date.toISOString().slice(0, 10);
}

type Texts = Pick<InputTextProps, 'value' | 'initialValue' | 'type'>;

export function shownText({ value, initialValue, type }: Texts, isEdited = false): string {
  const text = String(value ?? '') || (isEdited ? '' : String(initialValue ?? ''));
  return type === 'date' && text ? dayOf(text) : text;
}

/**
 * Types of fields that browsers may take for a sign-in form. Only these are guarded against autofill: guarded
 * date fields would open their picker only at the second click.
 */
const SIGN_IN_TYPES = ['text', 'email', 'password'];

/**
 * Prevents browsers from filling the person's own login into other forms, such as another person's account.
 * They skip read-only fields, so the field is read-only until it gets the focus.
 */
function useAutofillGuard(isWelcome: boolean) {
  const [isGuarded, setIsGuarded] = useState(!isWelcome && !isNativeApp() && !isSafari());
  return { readOnly: isGuarded, onFocus: () => setIsGuarded(false) };
}

/** Escape in a search field clears the text, and leaves the surrounding dialog open. */
function clearByEscape(event: KeyboardEvent<HTMLInputElement>) {
  const input = event.currentTarget;
  if (event.key !== 'Escape' || !input.value) return;
  event.preventDefault();
  // React only notices the change if the native setter is used.
  Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set?.call(input, '');
  input.dispatchEvent(new Event('input', { bubbles: true }));
}

export function InputText(props: InputTextProps) {
  const { type = 'text', maxLength, rightIcon, isValidate, help, helpCustomClass } = props;
  const field = useField(props);
  const guard = useAutofillGuard(Boolean(props.autoComplete) || !SIGN_IN_TYPES.includes(type));
  const text = shownText({ ...props, value: field.value }, field.isEdited);

  return (
    <FieldFrame
      {...props}
      help={help && helpCustomClass ? { label: help as string, customClass: helpCustomClass } : help}
      field={field}
      block={props.block ?? 'InputText'}
      className={rightIcon && 'InputText--rightIcon'}
      captionMark={isValidate !== undefined && <ValidMark isValid={isValidate} />}
    >
      <div className="InputText__box">
        <input
          ref={props.setRef}
          className={classNames('FieldFrame__box', props.className)}
          type={type}
          value={text}
          placeholder={props.placeholder}
          maxLength={maxLength}
          // Without a limit, browsers accept years with six digits.
          max={type === 'date' ? '9999-12-31' : undefined}
          required={props.required}
          autoComplete={props.autoComplete ?? 'new-password'}
          onKeyDown={type === 'search' ? clearByEscape : undefined}
          onKeyUp={props.onKeyUp}
          {...guard}
          {...(props.readOnly && { readOnly: true })}
          {...field.control}
          aria-invalid={field.control['aria-invalid'] ?? (isValidate === false || undefined)}
        />
        {rightIcon && (
          <IconClickable
            icon={rightIcon as ActionIcon}
            label={props.rightIconLabel}
            onClick={props.rightIconOnClick}
          />
        )}
      </div>
      <CharsLeft typed={text} max={maxLength ?? 0} visible={Boolean(maxLength)} />
    </FieldFrame>
  );
}

function ValidMark({ isValid }: { isValid: boolean }) {
  return (
    <span className={`icon-validate icon-validate--${isValid ? 'valid' : 'invalid'}`}>
      <Icon name={isValid ? 'check-circle' : 'times-circle'} />
    </span>
  );
}
