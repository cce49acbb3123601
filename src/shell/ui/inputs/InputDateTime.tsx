import { dateFault } from '~/core/time/dateFault';
import { isServiceTimeHere } from '~/core/time/dates';
import { useTranslate } from '~/core/translation/translate';
import { FieldFrame, type FieldLayout } from './FieldFrame';
import './InputDateTime.css';
import { type FieldProps, useField } from './useField';
import { useTypedDate } from './useTypedDate';

interface InputDateTimeProps extends Omit<FieldProps, 'changeHandler' | 'onChange'>, FieldLayout {
  /** date and time, such as "31/12/2026 23:59" */
  value?: string | null;
  /** called with a text such as "31/12/2026 23:59"; `dateFault` tells whether the text is valid */
  onChange?: (value: string) => void;
  showTimeSelect?: boolean;
}

const DAY_FIRST = /^(\d{2})\/(\d{2})\/(\d{4})(?: (\d{2}:\d{2}))?/;
const YEAR_FIRST = /^(\d{4})-(\d{2})-(\d{2})(?:T(\d{2}:\d{2}))?/;

function forBrowser(text: string, hasTime: boolean) {
  const [, day, month, year, time = '00:00'] = DAY_FIRST.exec(text) ?? [];
  if (!day) return '';
  return `${year}-${month}-${day}${hasTime ? `T${time}` : ''}`;
}

/**
 * Converts the browser's date into a text such as "31/12/2026 23:59". If the field shows no time, the
 * previous time stays.
 */
function forForm(entered: string, before: string) {
  if (dateFault(entered)) return entered;
  const [, year, month, day, time] = YEAR_FIRST.exec(entered) ?? [];
  if (!day) return '';
  return `${day}/${month}/${year} ${time ?? DAY_FIRST.exec(before)?.[4] ?? '00:00'}`;
}

/** A field for a date, with or without a time, that uses the browser's picker. */
export function InputDateTime({ onChange, showTimeSelect = false, ...props }: InputDateTimeProps) {
  const before = props.value ?? '';
  const { onKeyUp, ...typed } = useTypedDate({
    ...props,
    onChange: (entered) => onChange?.(forForm(entered, before)),
  });
  const field = useField({ ...props, ...typed, value: forBrowser(before, showTimeSelect) });
  const t = useTranslate();
  const zoneId = `${field.control.id}-zone`;
  // Times are in the service's time zone. The field names that zone to people whose device uses another one.
  const tellsZone = showTimeSelect && !props.disabled && !isServiceTimeHere(before || Date.now());
  const described = [field.control['aria-describedby'], tellsZone && zoneId].filter(Boolean);
  return (
    <FieldFrame {...props} meta={typed.meta} field={field} block="InputDateTime">
      <input
        type={showTimeSelect ? 'datetime-local' : 'date'}
        className="FieldFrame__box"
        value={field.value}
        required={props.required}
        // Without a limit, browsers accept years with six digits.
        max={showTimeSelect ? '9999-12-31T23:59' : '9999-12-31'}
        onKeyUp={onKeyUp}
        {...field.control}
        aria-describedby={described.join(' ') || undefined}
      />
      {tellsZone && (
        <div id={zoneId} className="InputDateTime__zone">
          {t('vyx.admin.FormEngine.ServiceTime')}
        </div>
      )}
    </FieldFrame>
  );
}
