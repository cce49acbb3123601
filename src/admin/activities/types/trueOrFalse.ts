import { activityEditor } from '../activityEditor';
import { alternativesElement, hintElements, threeAlternatives } from './alternatives';

export default activityEditor({
  name: 'TrueOrFalse',
  startsPermissionAnew: true,
  basic: [
    alternativesElement({
      type: 'RadioGroup',
      name: 'is_correct',
      label: 'vyx.admin.ActivityFormTrueOrFalse.IsCorrect',
      inline: true,
      options: [
        { value: true, label: 'vyx.admin.ActivityFormTrueOrFalse.IsTrue' },
        { value: false, label: 'vyx.admin.ActivityFormTrueOrFalse.IsFalse' },
      ],
    }),
  ],
  advanced: hintElements,
  start: { alternatives: threeAlternatives({ is_correct: false }), allow_eliminate_alternative: false },
});
