/*
 * Shows the current period as a chip and opens AnalyticsRangeModal to change it. Confirming stores
 * the choice in the shared view state and closes the dialog.
 */
import { useState } from 'react';
import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { AnalyticsFilterItem } from '../../audience/AnalyticsFilterItem';
import { dateRangePresets, presetOfRange } from '../../kit/dateRanges';
import { AnalyticsRangeModal } from './AnalyticsRangeModal';
import { changeAnalyticsView, useAnalyticsView } from './viewState';

/** Shows the period of the charts, with a button that changes it. */
export function AnalyticsRange() {
  const t = useTranslate();
  const formatDate = useFormatDate();
  const { range } = useAnalyticsView();
  const [isOpen, setIsOpen] = useState(false);
  // The view state hands out plain dates even for a preset, so the preset is worked out again from
  // them. If it has no number of days, the chip shows the two dates instead.
  const { days } = dateRangePresets[presetOfRange(range)];
  const latest = [
    t('vyx.admin.AnalyticsFilterItem.LblLatest'),
    days,
    t('vyx.admin.AnalyticsFilterItem.LblDays'),
  ];
  return (
    <div className="AnalyticsRange">
      <ul>
        <AnalyticsFilterItem
          label={t('vyx.admin.AnalyticsFilterItem.Range')}
          text={days ? latest.join(' ') : `${formatDate(range.startDate)} – ${formatDate(range.endDate)}`}
          onEdit={() => setIsOpen(true)}
        />
      </ul>
      {isOpen && (
        <AnalyticsRangeModal
          range={range}
          onConfirm={(chosen) => {
            // The choice is a preset name or a pair of dates; the view state accepts both.
            changeAnalyticsView({ range: chosen });
            setIsOpen(false);
          }}
          onClickOutside={() => setIsOpen(false)}
        />
      )}
    </div>
  );
}
