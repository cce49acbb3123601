import type { InputEvent } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { CharsLeft } from './CharsLeft';
import { classNames } from './classNames';
import { FieldFrame, type FieldLayout } from './FieldFrame';
import './InputNumber.css';
import { type FieldProps, useField } from './useField';

type NumberValue = number | string | null;

export interface InputNumberProps extends FieldProps, FieldLayout {
  value?: NumberValue;
  /** shown until the first edit, while there is no value */
  initialValue?: NumberValue;
  visible?: boolean;
  min?: number;
  max?: number;
  maxLength?: number;
  placeholder?: string;
  /** text before the number */
  prefix?: string;
  /** "%" after the number */
  percent?: boolean;
  /** the word for days after the number */
  days?: boolean;
  noArrows?: boolean;
  /** takes no decimals */
  isWhole?: boolean;
}

const isNumber = (value?: NumberValue) => Boolean(value || value === 0) && !Number.isNaN(Number(value));

const shownNumber = ({ value, initialValue }: InputNumberProps, isEdited: boolean) =>
  (isNumber(value) || isEdited ? value : initialValue || value) ?? '';

/** Many browsers drop a decimal comma, which would make 75 of "7,5". */
function takeDecimalComma(event: InputEvent<HTMLInputElement>) {
  const entered = event.data ?? '';
  if (!/^\d*,\d*$/.test(entered)) return;
  event.preventDefault();
  // The only way to write at the caret of a number field.
  document.execCommand('insertText', false, entered.replace(',', '.'));
}

/** What does not belong in the number: browsers take it, and only their own forms would tell. */
function refuseOthers(event: InputEvent<HTMLInputElement>, { isWhole, min = -1 }: InputNumberProps) {
  const entered = event.data ?? '';
  if ((isWhole && /[^\d-]/.test(entered)) || (min >= 0 && entered.includes('-'))) event.preventDefault();
  else takeDecimalComma(event);
}

export function InputNumber(props: InputNumberProps) {
  const { prefix, percent, days, maxLength } = props;
  const t = useTranslate();
  const field = useField(props);
  if (props.visible === false) return null;
  const shown = shownNumber({ ...props, value: field.value }, field.isEdited);

  return (
    <FieldFrame
      {...props}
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
          maxLength={maxLength}
          required={props.required}
          placeholder={props.placeholder}
          value={shown}
          onBeforeInput={(event) => refuseOthers(event, props)}
          // Scrolling the page past the field must not count its number up or down.
          onWheel={({ currentTarget }) => currentTarget.blur()}
          {...field.control}
        />
        {percent && <span className="InputNumber__sufix">%</span>}
        {days && <span className="InputNumber__sufix"> {t('vyx.admin.roundFormInputAttempts.days')} </span>}
      </div>
      <CharsLeft typed={String(shown)} max={maxLength ?? 0} visible={Boolean(maxLength)} />
    </FieldFrame>
  );
}
