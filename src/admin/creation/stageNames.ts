import type { Translate } from '~/core/translation/translate';
import type { CreationStep } from './creationStep';

/** Translation keys of the texts that tell how far a new environment is, in order. */
export const STAGE_NAMES: Record<CreationStep['stage'], string> = {
  environment: 'vyx.admin.SmartWizardFooter.CreatingCorporateUniversity',
  menu: 'vyx.admin.SmartWizardFooter.ConfiguringSideMenu',
  settings: 'vyx.admin.SmartWizardFooter.ConfiguringCorporateUniversity',
  tracks: 'vyx.admin.SmartWizardFooter.CreatingTracks',
  modules: 'vyx.admin.SmartWizardFooter.CreatingModules',
};

/** The name of a step, as people know it. */
export const tellStep = (t: Translate, step: CreationStep | undefined) =>
  step ? [t(STAGE_NAMES[step.stage]), step.subject].filter(Boolean).join(': ') : '';
