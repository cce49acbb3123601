/*
 * Builds the editor of the multiplas_respostas type from the shared alternatives; three start
 * unmarked, and offerToHide alone does the cleaning.
 */
import { activityEditor } from '../activityEditor';
import {
  alternativesElement,
  hintElements,
  MARKED,
  NO_HINTS,
  offerToHide,
  threeAlternatives,
} from './alternatives';

export default activityEditor({
  type: 'multiplas_respostas',
  compressesPicture: true,
  hasAudience: true,
  basic: [alternativesElement(MARKED)],
  advanced: hintElements,
  start: { ...NO_HINTS, alternatives: threeAlternatives({ is_correct: false, allow_hide: false }) },
  clean: offerToHide,
});
