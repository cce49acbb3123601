import type { WizardDraft } from './useWizardDraft';

/** Steps of the wizard in their order, with translation keys. */
export const STEPS = [
  { id: 'start', label: 'vyx.admin.useSmartWizard.SmartWizardMainStepsStart.StepTitle' },
  { id: 'context', label: 'vyx.admin.useSmartWizard.SmartWizardMainStepsContext.StepTitle' },
  { id: 'tracks', label: 'vyx.admin.useSmartWizard.SmartWizardMainStepsTracks.StepTitle' },
] as const;

export type StepId = (typeof STEPS)[number]['id'];

export const hasContext = ({ context }: WizardDraft) => context.trim() !== '';

/**
 * Returns the wizard's step that the address names. Tracks are proposed from a description, so without one
 * people get to the step that asks for it.
 */
export function stepIn(search: string, draft: WizardDraft): StepId {
  const named = new URLSearchParams(search).get('step');
  const step = STEPS.find(({ id }) => id === named)?.id ?? 'start';
  return step === 'tracks' && !hasContext(draft) ? 'context' : step;
}
