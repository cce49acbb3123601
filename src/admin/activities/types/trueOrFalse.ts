/*
 * Defines the editor of an activity in which people mark each alternative as true or false, with
 * hints among the advanced fields.
 */
import { activityEditor } from '../activityEditor';
import { alternativesElement, hintElements, NO_HINTS, threeAlternatives } from './alternatives';

/**
 * Used for the list of alternatives and for the three at the start, so both agree on the radio
 * option "false".
 */
const NOT_TRUE = { is_correct: false };

export default activityEditor({
  type: 'verdadeiro_falso',
  startsPermissionAnew: true,
  basic: [
    alternativesElement(
      [
        {
          type: 'RadioGroup',
          name: 'is_correct',
          label: 'vyx.admin.ActivityFormTrueOrFalse.IsCorrect',
          inline: true,
          options: [
            { value: true, label: 'vyx.admin.ActivityFormTrueOrFalse.IsTrue' },
            { value: false, label: 'vyx.admin.ActivityFormTrueOrFalse.IsFalse' },
          ],
        },
      ],
      NOT_TRUE,
    ),
  ],
  advanced: hintElements,
  start: { ...NO_HINTS, alternatives: threeAlternatives(NOT_TRUE), allow_eliminate_alternative: false },
});
