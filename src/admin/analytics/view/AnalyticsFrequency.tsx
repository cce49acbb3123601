/*
 * Shows the current frequency as a chip and opens a dialog to change it. The frequency lives in
 * the shared view state, while the dialog keeps its own draft until people confirm. Confirming
 * writes the draft to the shared state, which updates the screens that use it, and closes the
 * dialog; closing it in another way drops the draft.
 */
import { useState } from 'react';
import {
  analyticsFrequencyOptions,
  type AnalyticsFrequency as Frequency,
} from '~/admin/analytics/analyticsFrequencies';
import { useTranslate } from '~/core/translation/translate';
import { RadioGroup } from '~/shell/ui/inputs/RadioGroup';
import { AnalyticsFilterItem } from '../../audience/AnalyticsFilterItem';
import { WorkDialog } from '../../kit/host/WorkDialog';
import { changeAnalyticsView, useAnalyticsView } from './viewState';

/** Chooses whether charts over time show days, weeks or months. */
export function AnalyticsFrequency() {
  const t = useTranslate();
  const { frequency } = useAnalyticsView();
  const [isOpen, setIsOpen] = useState(false);
  // The frequency must be one of the options: with an unknown value, find returns undefined and
  // reading the label throws.
  const { label } = analyticsFrequencyOptions.find(({ value }) => value === frequency)!;
  return (
    <div className="AnalyticsFrequency">
      <ul>
        <AnalyticsFilterItem
          label={t('vyx.admin.AnalyticsFilterItem.Frequency')}
          text={t(label)}
          onEdit={() => setIsOpen(true)}
        />
      </ul>
      {isOpen && (
        <AnalyticsFrequencyModal
          frequency={frequency}
          onConfirm={(chosen) => {
            // The change names the frequency alone, and changeAnalyticsView merges it, so the
            // chosen period stays.
            changeAnalyticsView({ frequency: chosen });
            setIsOpen(false);
          }}
          onClickOutside={() => setIsOpen(false)}
        />
      )}
    </div>
  );
}

interface AnalyticsFrequencyModalProps {
  /**
   * The frequency in force, used as the first choice and to detect changes.
   */
  frequency: Frequency;
  onConfirm: (frequency: Frequency) => void;
  onClickOutside: () => void;
}

function AnalyticsFrequencyModal({ frequency, onConfirm, onClickOutside }: AnalyticsFrequencyModalProps) {
  const t = useTranslate();
  // The dialog is mounted only while open, so the draft starts from the current frequency at each
  // opening. Picking the original option again makes hasChanges false.
  const [chosen, setChosen] = useState(frequency);
  return (
    <WorkDialog
      title={t('vyx.admin.AnalyticsFrequencyModal.LblFrequency')}
      small
      customClass="AnalyticsFrequencyModal"
      hasChanges={chosen !== frequency}
      onClose={onClickOutside}
      onConfirm={() => onConfirm(chosen)}
    >
      <RadioGroup
        id="radioFrequency"
        options={analyticsFrequencyOptions.map(({ value, label }) => ({ value, label: t(label) }))}
        value={chosen}
        onChange={({ target }) => setChosen(target.value as Frequency)}
      />
    </WorkDialog>
  );
}
