import type { MouseEvent } from 'react';
import { useStore } from 'react-redux';
import { trackAnalyticsEvent } from '~/core/statistics/analytics';
import type { AppStore } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { CardButtonGroup } from '~/shell/ui/buttons/CardButtonGroup';
import { askFirst } from '../kit/editors/askFirst';

interface SmartWizardMainStepsStartProps {
  /** true if the wizard has begun to create an environment */
  hasBegun: boolean;
  /** empties the wizard in this window; another window can still complete the unfinished environment */
  leaveIt: () => void;
  onGoOn: () => void;
}

/** Chooses the kind of training to build. Only the first kind is available. */
export function SmartWizardMainStepsStart({ hasBegun, leaveIt, onGoOn }: SmartWizardMainStepsStartProps) {
  const t = useTranslate();
  const store = useStore() as AppStore;

  /** Counts clicks on each kind of training, even on disabled ones, to learn which kinds people want. */
  function tell({ target }: MouseEvent) {
    const card = (target as Element).closest('.CardButton');
    if (card?.textContent) store.dispatch(trackAnalyticsEvent('Zenu 2.0', card.textContent));
  }
  async function begin() {
    if (hasBegun) {
      if (!(await askFirst(store, 'vyx.admin.SmartWizard.BeginAnother'))) return;
      leaveIt();
    }
    onGoOn();
  }
  return (
    <div className="SmartWizardMainStepsStart" onClickCapture={tell}>
      <h2>{t('vyx.admin.SmartWizardMainStepsStart.Title')}</h2>
      <CardButtonGroup
        options={[
          {
            icon: 'file',
            labelTranslated: t('vyx.admin.SmartWizardMainStepsStart.CorporateUniversity'),
            onClick: begin,
          },
          {
            icon: 'copy',
            labelTranslated: t('vyx.admin.SmartWizardMainStepsStart.CustomizedProgram'),
            disabled: true,
          },
          {
            icon: 'file-alt',
            labelTranslated: t('vyx.admin.SmartWizardMainStepsStart.SolveBusinessChallenge'),
            disabled: true,
          },
        ]}
      />
    </div>
  );
}
