/*
 * Builds the editor of the multipla_escolha type from the shared alternatives plus a pool, which
 * draws a chosen number of them. A checkbox reveals the number field, whose limit and first value
 * follow the watched alternatives. On cleaning, offerToHide runs first and settlePool then works
 * on its result.
 */
import { useWatch } from 'react-hook-form';
import { activityEditor } from '../activityEditor';
import type { ActivityElement, ActivityValues } from '../activityValues';
import {
  alternativesElement,
  hintElements,
  MARKED,
  NO_HINTS,
  offerToHide,
  threeAlternatives,
} from './alternatives';

/** The number of options to draw is the number of all options until people type another. */
function useTotal() {
  // Falls back to an empty list while the form has no alternatives. With five of them, both the
  // limit and the first value are 5.
  const { length } = useWatch<ActivityValues, 'alternatives'>({ name: 'alternatives' }) ?? [];
  return { max: length, initialValue: length };
}

const pool: ActivityElement[] = [
  {
    tab: 'basic',
    type: 'Checkbox',
    name: 'enable_alternative_pool',
    label: 'vyx.admin.ActivityFormMultipleChoice.EnableAlternativePool',
    help: 'vyx.admin.ActivityFormMultipleChoice.EnableAlternativePoolHelp',
    gridSize: 60,
  },
  {
    tab: 'basic',
    type: 'InputNumber',
    name: 'total_of_alternatives',
    label: 'vyx.admin.ActivityFormMultipleChoice.TotalOfAlternatives',
    help: 'vyx.admin.ActivityFormMultipleChoice.TotalOfAlternativesHelp',
    min: 2,
    isWhole: true,
    useProps: useTotal,
    prerequisites: [{ field: 'enable_alternative_pool', value: true }],
    gridSize: 40,
  },
];

/**
 * Without the pool the total becomes null, so a number typed before the box was unticked isn't
 * kept. With it, every alternative gets order 0, whatever its place in the list.
 */
function settlePool(activity: ActivityValues): ActivityValues {
  const { enable_alternative_pool, total_of_alternatives, alternatives } = activity;
  if (!enable_alternative_pool) return { ...activity, total_of_alternatives: null };
  return {
    ...activity,
    total_of_alternatives,
    alternatives: alternatives?.map((alternative) => ({ ...alternative, order: 0 })),
  };
}

export default activityEditor({
  type: 'multipla_escolha',
  form: 'editorActivityMultipleChoice',
  compressesPicture: true,
  basic: [...pool, alternativesElement(MARKED)],
  advanced: hintElements,
  start: { ...NO_HINTS, alternatives: threeAlternatives({ is_correct: false, allow_hide: false }) },
  clean: (activity) => settlePool(offerToHide(activity)),
});
