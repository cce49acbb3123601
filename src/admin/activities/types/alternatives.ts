import { useWatch } from 'react-hook-form';
import type { FieldElement } from '../../kit/form/elements';
import type { ActivityElement, ActivityValues, AlternativeValues } from '../activityValues';
import { hintBehind } from '../commonElements';

type AlternativeField = FieldElement<AlternativeValues>;

/** Options have no order if each attempt draws them from a pool. */
const useOrder = () => ({
  visible: !useWatch<ActivityValues, 'enable_alternative_pool'>({ name: 'enable_alternative_pool' }),
});

const order: AlternativeField = {
  type: 'InputNumber',
  name: 'order',
  label: 'vyx.admin.ActivityForm.AlternativeOrder',
  gridSize: '80px',
  useProps: useOrder,
};

const text: AlternativeField = {
  type: 'InputText',
  name: 'text',
  label: 'vyx.admin.ActivityForm.Alternative',
  placeholder: 'vyx.admin.ActivityForm.PlaceholderAlternative',
  required: true,
  gridSize: 80,
};

/** The options of a question. `more` adds fields to each option, `own` sets the start values of a new one. */
export const alternativesElement = (
  more: AlternativeField[] = [],
  own: AlternativeValues = {},
): ActivityElement => ({
  tab: 'basic',
  name: 'alternatives',
  label: 'vyx.admin.ActivityForm.Alternatives',
  fieldArray: [order, text, ...more],
  start: { order: 0, ...own },
});

/** A new question starts with three empty options. */
export const threeAlternatives = (own: AlternativeValues = {}) =>
  Array.from({ length: 3 }, () => ({ order: 0, text: '', ...own }));

/** Fields for whether an option is right, and whether learners who ask for help may have it removed. */
export const MARKED: AlternativeField[] = [
  {
    type: 'Checkbox',
    name: 'is_correct',
    label: 'vyx.admin.ActivityForm.AlternativeCorrect',
    gridSize: 40,
  },
  {
    type: 'Checkbox',
    name: 'allow_hide',
    label: 'vyx.admin.ActivityForm.AllowHide',
    help: 'vyx.admin.ActivityForm.AllowHideHelp',
    gridSize: 40,
  },
];

/** Fields for the hint and for the messages after a right or wrong answer. */
export const hintElements: ActivityElement[] = [
  ...hintBehind('allow_hint'),
  {
    tab: 'advanced',
    type: 'InputText',
    name: 'feedback_true',
    label: 'vyx.admin.ActivityForm.FeedbackTrue',
    help: 'vyx.admin.ActivityForm.FeedbackTrueHelp',
  },
  {
    tab: 'advanced',
    type: 'InputText',
    name: 'feedback_false',
    label: 'vyx.admin.ActivityForm.FeedbackFalse',
    help: 'vyx.admin.ActivityForm.FeedbackFalseHelp',
  },
];

/** Start values for the hint and the messages: the service expects texts, even empty ones. */
export const NO_HINTS: Partial<ActivityValues> = { hint: '', feedback_true: '', feedback_false: '' };

/** Lets learners ask for help that removes options, if at least one option may be removed. */
export const offerToHide = (activity: ActivityValues): ActivityValues => ({
  ...activity,
  statement: activity.statement ?? '',
  allow_eliminate_alternative: activity.alternatives?.some(({ allow_hide }) => allow_hide) ?? false,
});
