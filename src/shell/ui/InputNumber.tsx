import { type ChangeEvent, type FocusEvent, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { CharsLeft } from './CharsLeft';
import { classNames } from './classNames';
import { FieldFrame, type FieldProps, useFieldIds } from './FieldFrame';
import './InputNumber.css';

type NumberValue = number | string | null;

export interface InputNumberProps extends FieldProps {
  value?: NumberValue;
  /** shown until the first edit, while there is no value */
  initialValue?: NumberValue;
  visible?: boolean;
  min?: number;
  max?: number;
  maxLength?: number;
  placeholder?: string;
  /** text before the field */
  prefix?: string;
  /** "%" after the field */
  percent?: boolean;
  /** the word for days after the field */
  days?: boolean;
  noArrows?: boolean;
  size?: string;
  orientation?: string;
  changeHandler?: (event: ChangeEvent<HTMLInputElement>) => void;
  onChange?: (event: ChangeEvent<HTMLInputElement>) => void;
  onBlur?: (event: FocusEvent<HTMLInputElement>) => void;
}

const SIZES: Record<string, string> = { small: 'InputNumber--sm', medium: 'InputNumber--md' };

function shownNumber({ value, initialValue }: InputNumberProps, isEdited: boolean): NumberValue {
  const hasValue = value !== '' && value !== null && value !== undefined && !Number.isNaN(Number(value));
  if (hasValue || isEdited) return value ?? '';
  return initialValue || (value ?? '');
}

export function InputNumber(props: InputNumberProps) {
  const { visible, prefix, percent, days, noArrows, maxLength, changeHandler, onChange } = props;
  const t = useTranslate();
  const { controlId, errorId, described } = useFieldIds(props);
  const [isEdited, setIsEdited] = useState(false);
  if (visible === false) return null;
  const shown = shownNumber(props, isEdited);

  return (
    <FieldFrame
      {...props}
      className={classNames(
        'InputNumber',
        props.orientation === 'left' && 'InputNumber--left',
        SIZES[props.size ?? ''],
        percent && 'InputNumber--hasSufix',
        prefix && 'InputNumber--hasPrefix',
        noArrows && 'InputNumber--noArrows',
      )}
      controlId={controlId}
      errorId={errorId}
    >
      <div className="InputNumber__container">
        {prefix && <span className="InputNumber__prefix">{prefix}</span>}
        <input
          id={controlId}
          name={props.id ?? props.name}
          className="FieldFrame__box"
          data-testid={props.testId}
          type="number"
          inputMode="decimal"
          autoComplete="off"
          min={props.min}
          max={props.max}
          maxLength={maxLength}
          required={props.required}
          disabled={props.disabled}
          placeholder={props.placeholder}
          value={shown ?? ''}
          onClick={(event) => event.stopPropagation()}
          onChange={(event) => {
            setIsEdited(true);
            (changeHandler ?? onChange)?.(event);
          }}
          onBlur={props.onBlur}
          {...described}
        />
        {percent && <span className="InputNumber__sufix">%</span>}
        {days && <span className="InputNumber__sufix"> {t('vyx.admin.roundFormInputAttempts.days')} </span>}
      </div>
      <CharsLeft typed={String(shown ?? '')} max={maxLength ?? 0} visible={Boolean(maxLength)} />
    </FieldFrame>
  );
}
