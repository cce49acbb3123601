import type { CreationStep } from './creationStep';

/** Keys of what people read while a creation is at one of its stages, in their order. */
export const STAGE_NAMES: Record<CreationStep['stage'], string> = {
  environment: 'vyx.admin.SmartWizardFooter.CreatingCorporateUniversity',
  menu: 'vyx.admin.SmartWizardFooter.ConfiguringSideMenu',
  settings: 'vyx.admin.SmartWizardFooter.ConfiguringCorporateUniversity',
  tracks: 'vyx.admin.SmartWizardFooter.CreatingTracks',
  modules: 'vyx.admin.SmartWizardFooter.CreatingModules',
};
