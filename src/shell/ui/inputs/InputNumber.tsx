import { type ChangeEvent, type InputEvent, useState } from 'react';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '../display/classNames';
import { CharsLeft } from './CharsLeft';
import { FieldFrame, type FieldLayout } from './FieldFrame';
import './InputNumber.css';
import { type NumberLimits, numberFault } from './numberFault';
import { type FieldProps, useField } from './useField';

type NumberValue = number | string | null;

export interface InputNumberProps extends FieldProps, FieldLayout, NumberLimits {
  value?: NumberValue;
  /** shown if there is no `value`, until the first edit */
  initialValue?: NumberValue;
  visible?: boolean;
  placeholder?: string;
  /** text before the number */
  prefix?: string;
  /** shows "%" after the number */
  percent?: boolean;
  /** shows "days" after the number */
  days?: boolean;
  noArrows?: boolean;
}

const isNumber = (value?: NumberValue) => Boolean(value || value === 0) && !Number.isNaN(Number(value));

function shownNumber({ value, initialValue }: InputNumberProps, isEdited: boolean) {
  // Text that is no number is passed as an empty value, because browsers then keep the typed text in the
  // field.
  if (String(value) === 'NaN') return '';
  return (isNumber(value) || isEdited ? value : initialValue || value) ?? '';
}

/** Replaces a typed decimal comma by a dot, because many browsers ignore it and turn "7,5" into 75. */
function takeDecimalComma(event: InputEvent<HTMLInputElement>) {
  const entered = event.data ?? '';
  if (!/^\d*,\d*$/.test(entered)) return;
  event.preventDefault();
  // The only way to insert text at the caret of a number field.
  document.execCommand('insertText', false, entered.replace(',', '.'));
}

/** Whether people pasted the number, instead of typing one character at a time. */
function isPasted({ nativeEvent }: ChangeEvent) {
  const { inputType, data } = nativeEvent as globalThis.InputEvent;
  return inputType === 'insertFromPaste' || (data ?? '').length > 1;
}

/**
 * Finds errors that remain whatever people type next, such as decimals in a whole number. A number below the
 * minimum may only be unfinished.
 */
function lastingFault(shown: NumberValue, { isWhole, min }: InputNumberProps) {
  return numberFault(shown, { isWhole, min: Number(shown) < 0 ? min : undefined });
}

export function InputNumber(props: InputNumberProps) {
  const { prefix, percent, days, maxLength = 0 } = props;
  const t = useTranslate();
  const field = useField(props);
  const [isUnreadable, setIsUnreadable] = useState(false);
  if (props.visible === false) return null;
  const shown = shownNumber({ ...props, value: field.value }, field.isEdited);
  const fault = isUnreadable ? 'vyx.ui.numberneeded' : field.isEdited && lastingFault(shown, props);
  const meta = fault ? { touched: true, error: fillPlaceholders(t(fault), { min: props.min }) } : props.meta;

  function change(event: ChangeEvent<HTMLInputElement>) {
    const { target } = event;
    const room = Math.max(maxLength, String(shown).length);
    // Browsers ignore `maxlength` in number fields.
    if (maxLength && target.value.length > room) {
      // Shortens only pasted numbers, and ignores any other change beyond the limit: the up arrow would turn
      // 99999 into 10000.
      if (!isPasted(event)) return;
      // Browsers reject numbers that end with a dot.
      target.value = target.value.slice(0, room).replace(/\.$/, '');
    }
    setIsUnreadable(false);
    field.control.onChange(event);
  }

  return (
    <FieldFrame
      {...props}
      meta={meta}
      field={field}
      block="InputNumber"
      className={classNames(
        percent && 'InputNumber--hasSufix',
        prefix && 'InputNumber--hasPrefix',
        props.noArrows && 'InputNumber--noArrows',
      )}
      onClick={(event) => event.stopPropagation()}
    >
      <div className="InputNumber__container FieldFrame__box">
        {prefix && <span className="InputNumber__prefix">{prefix}</span>}
        <input
          type="number"
          inputMode={props.isWhole ? 'numeric' : 'decimal'}
          autoComplete="off"
          min={props.min}
          max={props.max}
          maxLength={props.maxLength}
          required={props.required}
          placeholder={props.placeholder}
          value={shown}
          onBeforeInput={takeDecimalComma}
          // Removes the focus, because the mouse wheel would change a focused number while people scroll the
          // page.
          onWheel={({ currentTarget }) => currentTarget.blur()}
          {...field.control}
          {...(fault && { 'aria-invalid': true, 'aria-describedby': field.errorId })}
          onChange={change}
          onBlur={(event) => {
            setIsUnreadable(event.target.validity.badInput);
            props.onBlur?.(event);
          }}
        />
        {percent && <span className="InputNumber__sufix">%</span>}
        {days && <span className="InputNumber__sufix"> {t('vyx.admin.roundFormInputAttempts.days')} </span>}
      </div>
      <CharsLeft typed={String(shown)} max={maxLength} visible={maxLength > 0} />
    </FieldFrame>
  );
}
