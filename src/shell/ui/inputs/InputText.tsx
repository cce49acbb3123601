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
  /** shown until the first edit, while there is no value */
  initialValue?: string | number | null;
  placeholder?: string;
  /** class of the help's tooltip */
  helpCustomClass?: string;
  onKeyUp?: (event: KeyboardEvent<HTMLInputElement>) => void;
  /** as in HTML; "date" also takes a whole date and time */
  type?: string;
  /** class of the input itself */
  className?: string;
  /** counts the characters that are left, too */
  maxLength?: number;
  rightIcon?: IconName;
  rightIconOnClick?: () => void;
  /** what the icon does, in words, unless it is one of `ICON_ACTIONS` */
  rightIconLabel?: string;
  /** to be read and copied */
  readOnly?: boolean;
  /** marks the value valid or invalid */
  isValidate?: boolean;
  setRef?: Ref<HTMLInputElement>;
  /** what browsers and password managers may fill in; nothing without it */
  autoComplete?: string;
  /** style block, for controls made of this one */
  block?: string;
}

/** As the browser's date field wants it: the day that the text names, or that its moment falls on in UTC. */
function dayOf(text: string): string {
  const isWithoutZone = /^\d{4}-\d{2}-\d{2}(T[\d:.]+)?$/.test(text);
  const date = new Date(isWithoutZone ? text.slice(0, 10) : text);
  return Number.isNaN(date.getTime()) ? text : date.toISOString().slice(0, 10);
}

type Texts = Pick<InputTextProps, 'value' | 'initialValue' | 'type'>;

export function shownText({ value, initialValue, type }: Texts, isEdited = false): string {
  const text = String(value ?? '') || (isEdited ? '' : String(initialValue ?? ''));
  return type === 'date' && text ? dayOf(text) : text;
}

/** What a field of a sign-in may be; a date's own picker would have to wait for a second press. */
const SIGN_IN_TYPES = ['text', 'email', 'password'];

/**
 * Keeps browsers from filling people's own name and password into forms that look like a sign-in, such as another
 * person's account. Browsers leave read-only fields alone, so the field is read-only until it gets the focus.
 */
function useAutofillGuard(isWelcome: boolean) {
  const [isGuarded, setIsGuarded] = useState(!isWelcome && !isNativeApp() && !isSafari());
  return { readOnly: isGuarded, onFocus: () => setIsGuarded(false) };
}

/** Escape in a search empties it, as if its text had been deleted, and leaves the dialog around it open. */
function clearByEscape(event: KeyboardEvent<HTMLInputElement>) {
  const input = event.currentTarget;
  if (event.key !== 'Escape' || !input.value) return;
  event.preventDefault();
  // React takes a text that it has not set itself for a typed one.
  Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set?.call(input, '');
  input.dispatchEvent(new Event('input', { bubbles: true }));
}

/** A line of text. */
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
