/*
 * Connects the form of an audience with the dialog for its criteria. The two lists are watched in
 * the form, handed to the dialog when it opens and written back when it is confirmed. It must be
 * rendered inside the form's provider.
 */
import { useState } from 'react';
import { useFormContext, useWatch } from 'react-hook-form';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { AudienceModal } from './AudienceModal';
import './TargetAudience.css';
import type { AudienceValues } from './TargetAudienceForm';

/** Shows the number of an audience's criteria, with a button that opens their dialog. */
export function TargetAudienceCriteria() {
  const t = useTranslate();
  const { setValue, getValues } = useFormContext<AudienceValues>();
  const [add, exception] = useWatch<
    AudienceValues,
    ['criterion_target_audience', 'criterion_target_audience_exception']
  >({ name: ['criterion_target_audience', 'criterion_target_audience_exception'] });
  // The dialog is mounted only while open. It reads its criteria once at mounting, so each opening
  // starts from the form's present lists and closing discards unconfirmed edits.
  const [isOpen, setIsOpen] = useState(false);
  // Inclusions and exceptions count together: two and one show as 3.
  const count = add.length + exception.length;
  return (
    <section className="TargetAudienceFormWrapped__criteria">
      <h2>{t('vyx.admin.TargetAudienceFormWrapped.Criterias')}</h2>
      <p>{t('vyx.admin.TargetAudienceFormWrapped.SelectAudience')}</p>
      <Button look="outlined" size="tiny" clickHandler={() => setIsOpen(true)}>
        {count
          ? `${count} ${t('vyx.admin.TargetAudienceFormWrapped.FiltersSelected')}`
          : t('vyx.admin.TargetAudienceFormWrapped.NoFiltersSelected')}
      </Button>
      {isOpen && (
        <AudienceModal
          criteria={{ add, exception }}
          name={getValues('name')}
          onConfirm={(criteria) => {
            // Both lists are written even if only one changed. `shouldDirty` lets the form notice
            // the change, which `setValue` doesn't do by default.
            setValue('criterion_target_audience', criteria.add, { shouldDirty: true });
            setValue('criterion_target_audience_exception', criteria.exception, { shouldDirty: true });
            setIsOpen(false);
          }}
          onClose={() => setIsOpen(false)}
        />
      )}
    </section>
  );
}
