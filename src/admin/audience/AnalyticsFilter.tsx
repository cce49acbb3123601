import { omit } from 'es-toolkit';
import { useState } from 'react';
import { flushSync } from 'react-dom';
import { trackAnalyticsEvent } from '~/core/statistics/analytics';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import './AnalyticsFilter.css';
import { AnalyticsFilterItem } from './AnalyticsFilterItem';
import { AnalyticsFilterModal } from './AnalyticsFilterModal';
import { type DimensionFilter, selectedCount } from './criteria';
import { dimensionOfKey, dimensions } from './dimensions';
import type { FilterOffer } from './filterOffer';

interface AnalyticsFilterProps {
  filter: DimensionFilter;
  onFilterChange: (filter: DimensionFilter) => void;
  offer: FilterOffer;
  disabled?: boolean;
  size?: 'small' | 'medium';
  /** name of the product analytics event for opening the dialog */
  eventName?: string;
}

/**
 * A filter for people, for example by environment, track or group. Each criterion is a chip that opens a
 * dialog to change it.
 */
export function AnalyticsFilter(props: AnalyticsFilterProps) {
  const { filter, onFilterChange, offer, disabled, size, eventName } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  /** key of the criterion that people are changing; empty while they add one */
  const [edited, setEdited] = useState<string>();

  function open(key: string) {
    setEdited(key);
    if (eventName) dispatch(trackAnalyticsEvent(eventName, 'Filtro - Dimensão'));
  }
  function labelOf(key: string) {
    const name = dimensionOfKey(key);
    if (!name) return (filter[key] as { label: string }).label;
    const { chip, relations } = dimensions[name];
    const suffix = relations?.[key]?.suffix;
    return suffix ? `${t(chip)} (${t(suffix)})` : t(chip);
  }
  const isFixed = (key: string) => key === dimensionOfKey(key) && offer.dimensions[key]?.isFixed;
  const hasMore =
    offer.isDetailed || Object.keys(offer.dimensions).some((name) => !Object.keys(filter).includes(name));

  return (
    <div className="AnalyticsFilter">
      <ul className="AnalyticsFilter__items">
        {Object.entries(filter).map(
          ([key, selection]) =>
            !isFixed(key) && (
              <AnalyticsFilterItem
                key={key}
                label={labelOf(key)}
                text={`${selectedCount(selection)} ${t('vyx.admin.AnalyticsFilterItem.LblSelected')}`}
                disabled={disabled}
                onEdit={() => open(key)}
                onDelete={() => onFilterChange(omit(filter, [key]))}
              />
            ),
        )}
      </ul>
      {hasMore && (
        <Button
          look="outlined"
          size="tiny"
          icon="plus"
          customClass="AnalyticsFilterAdd"
          disabled={disabled}
          clickHandler={() => open('')}
        >
          {t('vyx.admin.AnalyticsFilterAdd.LblFilter')}
        </Button>
      )}
      {edited !== undefined && (
        <AnalyticsFilterModal
          {...{ edited, filter, offer, size }}
          onConfirm={(chosen) => {
            // Close the dialog first. Some pages keep the filter in their address, and changing the address
            // would ask about unsaved work in the open dialog.
            flushSync(() => setEdited(undefined));
            onFilterChange({ ...filter, ...chosen });
          }}
          onClose={() => setEdited(undefined)}
        />
      )}
    </div>
  );
}
