/*
 * Lets people choose a preset period or type a start and an end date. Preset and dates are held
 * together in one draft, and the date fields appear for "custom" alone. Confirming passes a preset
 * on by name, but checks custom dates first and reports a problem as an error notification. The
 * caller's onConfirm runs only after these checks.
 */
import { isEqual } from 'es-toolkit';
import { useState } from 'react';
import { addNotificationError } from '~/core/notifications/notices';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { InputDate } from '~/shell/ui/inputs/InputDate';
import { RadioGroup } from '~/shell/ui/inputs/RadioGroup';
import {
  type DateRange,
  type DateRangePreset,
  dateRangePresets,
  presetOfRange,
  rangeOfPreset,
} from '../../kit/dateRanges';
import { WorkDialog } from '../../kit/host/WorkDialog';

interface AnalyticsRangeModalProps {
  range: DateRange;
  /** called with the name of a preset, or with a custom range */
  onConfirm: (range: Exclude<DateRangePreset, 'custom'> | DateRange) => void;
  onClickOutside: () => void;
}

/** Earlier dates come from a year that is still being typed, such as "0202". */
const EARLIEST = '2000-01-01';

/** A dialog to choose the period of the charts. */
export function AnalyticsRangeModal({ range: before, onConfirm, onClickOutside }: AnalyticsRangeModalProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  // Built anew on each render, although useState keeps the first one as the draft. That is why
  // hasChanges compares by content with isEqual and not by identity.
  const start = { preset: presetOfRange(before), range: before };
  const [chosen, setChosen] = useState(start);
  const { preset, range } = chosen;

  function confirm() {
    // The name is passed on instead of its dates, so the view state can work out the dates again
    // on later days.
    if (preset !== 'custom') return onConfirm(preset);
    const { startDate, endDate } = range;
    // The checks run in order and stop at the first problem, so people see one message at a time.
    // The end of the "7d" preset serves as the latest day allowed.
    const tell = (text: string) => void dispatch(addNotificationError(text));
    // ISO dates can be compared as texts.
    if (endDate > rangeOfPreset('7d').endDate)
      return tell(t('vyx.admin.AnalyticsRangeModal.MessageAlertErrorEndDateAndToday'));
    // Equal dates pass, which gives a period of one day.
    if (startDate > endDate)
      return tell(t('vyx.admin.AnalyticsRangeModal.MessageAlertErrorEndDateAndStartDate'));
    // A year typed as "0202" sorts before "2000-01-01" and is refused; 2000-01-01 itself is
    // accepted.
    if (startDate < EARLIEST) return tell(t('vyx.admin.AnalyticsRangeModal.MessageAlertErrorYear'));
    onConfirm(range);
  }
  const labels = {
    startDate: t('vyx.admin.AnalyticsRangeModal.StartDate'),
    endDate: t('vyx.admin.AnalyticsRangeModal.EndDate'),
  };
  return (
    <WorkDialog
      title={t('vyx.admin.AnalyticsRangeModal.TitlePeriod')}
      small
      customClass="AnalyticsRangeModal"
      hasChanges={!isEqual(chosen, start)}
      canConfirm={Boolean(range.startDate && range.endDate)}
      onClose={onClickOutside}
      onConfirm={confirm}
    >
      <RadioGroup
        id="radioRange"
        options={Object.values(dateRangePresets).map(({ value, label }) => ({ value, label: t(label) }))}
        value={preset}
        onChange={({ target }) => {
          const next = target.value as DateRangePreset;
          // Changing to "custom" keeps the dates of the previous choice as a starting point: after
          // "7d", the fields show the dates of those days. Changing to a preset replaces the
          // dates, including typed ones.
          setChosen({ preset: next, range: next === 'custom' ? range : rangeOfPreset(next) });
        }}
      />
      {preset === 'custom' && (
        <div className="AnalyticsRangeModal__customrange">
          {(['startDate', 'endDate'] as const).map((name) => (
            <InputDate
              key={name}
              id={name}
              label={labels[name]}
              value={range[name]}
              onChange={(typed) => setChosen({ preset, range: { ...range, [name]: typed } })}
            />
          ))}
        </div>
      )}
    </WorkDialog>
  );
}
