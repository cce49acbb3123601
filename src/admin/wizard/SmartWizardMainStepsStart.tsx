import type { MouseEvent } from 'react';
import { useStore } from 'react-redux';
import { trackAnalyticsEvent } from '~/core/statistics/analytics';
import type { AppStore } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { CardButtonGroup } from '~/shell/ui/buttons/CardButtonGroup';
import { askFirst } from '../kit/editors/askFirst';

interface SmartWizardMainStepsStartProps {
  /** an environment of this wizard is there in part */
  hasBegun: boolean;
  /** another window may still go on with it */
  leaveIt: () => void;
  onGoOn: () => void;
}

/** The ways to build a training; only the first is there yet. */
export function SmartWizardMainStepsStart({ hasBegun, leaveIt, onGoOn }: SmartWizardMainStepsStartProps) {
  const t = useTranslate();
  const store = useStore() as AppStore;

  /** Also for a way that is not there yet: so we hear which one people miss. */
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
