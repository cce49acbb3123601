import { EN_US, ES_ES, PT_BR } from '../../src/core/translation/languages';
import type { QuestionGroup } from '../world/learning';

/** A category of activities. `names` are in Portuguese, English and Spanish. */
export const demoQuestionGroup = (question_group_id: number, ...names: string[]): QuestionGroup => ({
  question_group_id,
  label: {
    languages: [PT_BR, EN_US, ES_ES].map((language_id, index) => ({
      language_id,
      text: names[index]!,
    })),
  },
  status: true,
});
