import { linkElements } from '../linkElements';
import { hasRoundInEditor } from '../roundRow';
import type { ClassicRoundElement } from './tabs';

/** Fields for a module's name and, if the module is only a link, for the place to which it leads. */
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
