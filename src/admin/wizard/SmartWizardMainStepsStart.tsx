import { useStore } from 'react-redux';
import { trackAnalyticsEvent } from '~/core/analytics';
import type { AppStore } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { CardButtonGroup } from '~/shell/ui/CardButtonGroup';
import { askFirst } from '../editors/askFirst';

interface SmartWizardMainStepsStartProps {
  /** an environment of this wizard is there in part */
  hasBegun: boolean;
  forget: () => void;
  onGoOn: () => void;
}

/** The ways to build a training; only the first is there yet. */
export function SmartWizardMainStepsStart({ hasBegun, forget, onGoOn }: SmartWizardMainStepsStartProps) {
  const t = useTranslate();
  const store = useStore() as AppStore;
  const tell = (label: string) => store.dispatch(trackAnalyticsEvent('Zenu 2.0', label));

  async function begin() {
    if (hasBegun) {
      if (!(await askFirst(store, 'vyx.admin.SmartWizard.BeginAnother'))) return;
      forget();
    }
    onGoOn();
  }
  const university = t('vyx.admin.SmartWizardMainStepsStart.CorporateUniversity');
  const program = t('vyx.admin.SmartWizardMainStepsStart.CustomizedProgram');
  const challenge = t('vyx.admin.SmartWizardMainStepsStart.SolveBusinessChallenge');
  return (
    <div className="SmartWizardMainStepsStart">
      <h2>{t('vyx.admin.SmartWizardMainStepsStart.Title')}</h2>
      <CardButtonGroup
        options={[
          {
            icon: 'file',
            labelTranslated: university,
            onClick() {
              tell(university);
              begin();
            },
          },
          { icon: 'copy', labelTranslated: program, disabled: true, onClick: () => tell(program) },
          { icon: 'file-alt', labelTranslated: challenge, disabled: true, onClick: () => tell(challenge) },
        ]}
      />
    </div>
  );
}
