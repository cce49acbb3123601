import type { FormAnswerMap } from './answers';
import type { Id } from './questionnaire';

interface Questionnaire {
  customerId: Id;
  userId: Id;
  attemptId: Id;
  activityId: Id;
}

const keyOf = ({ customerId, userId, attemptId, activityId }: Questionnaire) =>
  `formAnswers_${customerId}_${userId}_${attemptId}_${activityId}`;

/** What a learner has confirmed in vain in this attempt, for whoever comes back to the questionnaire. */
export function readKeptAnswers(questionnaire: Questionnaire): FormAnswerMap {
  try {
    return (JSON.parse(localStorage.getItem(keyOf(questionnaire)) ?? '{}') as FormAnswerMap | null) ?? {};
  } catch {
    return {};
  }
}

export function keepAnswers(questionnaire: Questionnaire, answers: FormAnswerMap) {
  try {
    localStorage.setItem(keyOf(questionnaire), JSON.stringify(answers));
  } catch (error) {
    // The device has no room left; the page still shows the answers.
    console.error(error);
  }
}

export const forgetKeptAnswers = (questionnaire: Questionnaire) =>
  localStorage.removeItem(keyOf(questionnaire));
