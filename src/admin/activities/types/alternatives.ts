import { useWatch } from 'react-hook-form';
import type { FieldElement } from '../../form/elements';
import type { ActivityElement, ActivityValues, AlternativeValues } from '../activityValues';
import { hintBehind } from '../commonElements';

type AlternativeField = FieldElement<AlternativeValues>;

/** Where each try draws its choices from a pool, they have no order. */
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

/** What learners choose from; `more` is asked about each choice, `own` what a new one begins with. */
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

/** A new question has room for three choices. */
export const threeAlternatives = (own: AlternativeValues = {}) =>
  Array.from({ length: 3 }, () => ({ order: 0, text: '', ...own }));

/** Marks the right choices, and those that a learner may have taken away. */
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

/** Help while answering, and what is said afterwards. */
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

/** What a new question sends for its hint and its messages until they are written. */
export const NO_HINTS: Partial<ActivityValues> = { hint: '', feedback_true: '', feedback_false: '' };

/** Learners are offered to have choices taken away as soon as one may go. */
export const offerToHide = (activity: ActivityValues): ActivityValues => ({
  ...activity,
  statement: activity.statement ?? '',
  allow_eliminate_alternative: activity.alternatives?.some(({ allow_hide }) => allow_hide) ?? false,
});
