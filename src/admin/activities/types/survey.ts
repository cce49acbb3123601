/*
 * Makes the editors of two kinds of survey from one set of fields and start values. Each passes a
 * row with its own type, which is spread last, so a row's values win over the shared ones.
 */
import { type ActivityEditorRow, activityEditor } from '../activityEditor';
import { alternativesElement, threeAlternatives } from './alternatives';

/** A question without a right answer. */
const survey = (row: ActivityEditorRow) =>
  activityEditor({
    startsPermissionAnew: true,
    basic: [
      alternativesElement(),
      {
        tab: 'basic',
        type: 'Checkbox',
        name: 'display_search_indicators',
        label: 'vyx.admin.ActivityForm.DisplaySearchIndicators',
      },
    ],
    start: { alternatives: threeAlternatives(), display_search_indicators: true },
    ...row,
  });

export const SingleChoiceSurvey = survey({ type: 'pesquisaMultiplaEscolha' });

export const MultipleAnswerSurvey = survey({
  type: 'pesquisaMultiplasRespostas',
  block: 'ActivityFormMultipleAnswersSearchSearch',
});
