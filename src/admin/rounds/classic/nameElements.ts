import { linkElements } from '../linkElements';
import { hasRoundInEditor } from '../roundRow';
import type { ClassicRoundElement } from './tabs';

/** The name of a module and, for a link, its target. */
export const nameElements: ClassicRoundElement[] = [
  {
    tab: 'general',
    type: 'RadioGroup',
    name: 'is_link_module_type',
    label: 'vyx.admin.RoundForm.ModuleType',
    help: 'vyx.admin.RoundForm.AlertRoundTypePartOne',
    options: [
      { value: false, label: 'vyx.admin.RoundForm.ModuleTraditional' },
      { value: true, label: 'vyx.admin.RoundForm.ModuleLink' },
    ],
    isOffered: (state) => !hasRoundInEditor(state),
  },
  {
    tab: 'general',
    type: 'InputText',
    name: 'name',
    label: 'vyx.admin.RoundForm.Name',
    placeholder: 'vyx.admin.RoundForm.PlaceholderName',
    required: true,
    maxLength: 200,
  },
  ...linkElements,
];
