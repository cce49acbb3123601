/*
 * Draws the period controls over a state that the caller owns. The select passes its choice
 * through changeRange, while the two date fields, drawn only for the range 'custom', put the typed
 * date into a copy of the values. Both ways end in onChange with a whole new state, so nothing is
 * kept here.
 */
import { addNotificationWarning } from '~/core/notifications/notices';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { InputDate } from '~/shell/ui/inputs/InputDate';
import { Select } from '~/shell/ui/inputs/Select';
import { dateRangePresets } from '../kit/dateRanges';
import { changeRange, type FilterState } from './filterValues';

interface ReportRangeProps {
  state: FilterState;
  onChange: (state: FilterState) => void;
}

/** Chooses the period of a report: a ready-made range, two dates or the whole period. */
export function ReportRange({ state, onChange }: ReportRangeProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { range, values } = state;
  const options = [
    ...Object.values(dateRangePresets).map(({ value, label }) => ({ value, label: t(label) })),
    { value: 'all', label: t('vyx.admin.ReportViewFilters.WholePeriod') },
  ];
  return (
    <>
      <Select
        id="range"
        label={t('vyx.admin.ReportViewFilters.Range')}
        options={options}
        value={range}
        onChange={({ target }) => {
          // The select hands over a plain string. The cast holds only as long as the values of the
          // options stay within the type of range.
          const next = target.value as FilterState['range'];
          // The choice takes effect before the warning is sent, so the warning informs people but
          // does not hold them back.
          onChange(changeRange(state, next));
          if (next === 'all')
            dispatch(addNotificationWarning(t('vyx.admin.ReportViewFilters.WholePeriodWarning')));
        }}
      />
      {range === 'custom' &&
        (['startDate', 'endDate'] as const).map((name) => (
          <InputDate
            key={name}
            id={name}
            label={t(`vyx.admin.ReportViewFilters.Lbl${name}`)}
            value={values[name] ?? ''}
            onChange={(typed) => onChange({ range, values: { ...values, [name]: typed } })}
          />
        ))}
    </>
  );
}
