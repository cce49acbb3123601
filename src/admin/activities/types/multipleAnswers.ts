import { activityEditor } from '../activityEditor';
import { alternativesElement, hintElements, MARKED, offerToHide, threeAlternatives } from './alternatives';

export default activityEditor({
  name: 'MultipleAnswers',
  path: 'multiplesAnswers',
  compressesPicture: true,
  hasAudience: true,
  basic: [alternativesElement(MARKED)],
  advanced: hintElements,
  start: { alternatives: threeAlternatives({ is_correct: false, allow_hide: false }) },
  clean: offerToHide,
});
