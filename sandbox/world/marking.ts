import { meanBy } from 'es-toolkit';
import type { Activity } from './activities';

/** Returns the earned share of the activity's points, 0 to 1, or null if a person must grade the answer. */
export type Marker = (text: string, activity: Activity) => number | null;

/** Parses answers such as "11=false;12=true;", keyed by the id of the choice. */
export const choicesIn = (text: string): Map<string, boolean> =>
  new Map(
    text
      .split(';')
      .map((pair) => pair.trim().split('='))
      .filter((pair) => pair.length === 2)
      .map(([id = '', value]) => [id, value === 'true']),
  );

export const chosenIn = (text: string, { alternatives }: Pick<Activity, 'alternatives'>) => {
  const choices = choicesIn(text);
  return alternatives.filter(({ alternative_id }) => choices.get(String(alternative_id)));
};

/** Earned share of the points. Each wrong choice cancels a right one. */
function shareOf(text: string, offered: { id: number; is_correct: boolean }[]): number {
  const choices = choicesIn(text);
  const chosen = offered.filter(({ id }) => choices.get(String(id)) === true);
  const right = chosen.filter(({ is_correct }) => is_correct).length;
  const wrong = chosen.length - right;
  const all = offered.filter(({ is_correct }) => is_correct).length;
  return Math.max(0, right - wrong) / (all || 1);
}

export const markChoices: Marker = (text, { alternatives }) =>
  shareOf(
    text,
    alternatives.map(({ alternative_id: id, is_correct }) => ({ id, is_correct })),
  );

/** A single right choice earns all points, as long as no wrong one is chosen. */
export const markChoice: Marker = (text, { alternatives }) => {
  const choices = choicesIn(text);
  const chosen = alternatives.filter(({ alternative_id: id }) => choices.get(String(id)));
  return Number(chosen.length > 0 && chosen.every(({ is_correct }) => is_correct));
};

/**
 * Grades a questionnaire. All questions with a right answer count the same. If no question has one, learners
 * get all points.
 */
export const markForm: Marker = (text, { form_questions }) => {
  const marked = form_questions.filter(({ form_choices }) =>
    form_choices.some((choice) => choice.is_correct),
  );
  if (!marked.length) return 1;
  return meanBy(marked, ({ form_choices }) =>
    shareOf(
      text,
      form_choices.map(({ form_choice_id: id, is_correct }) => ({ id, is_correct })),
    ),
  );
};

export const markStatements: Marker = (text, { alternatives }) => {
  const choices = choicesIn(text);
  const right = alternatives.filter(
    ({ alternative_id, is_correct }) => choices.get(String(alternative_id)) === is_correct,
  );
  return right.length / (alternatives.length || 1);
};

export const markByHand: Marker = () => null;
export const acceptAll: Marker = () => 1;

/**
 * The answer is a code with the ids of the company, the module and the activity. The code is right if it
 * names this activity.
 */
export const markCode: Marker = (text, { activity_id }) => Number(text.split('_')[2] === String(activity_id));

/** Pages, files and links send their progress as a percentage, or an empty text for 100. */
export const readPercentage: Marker = (text) => {
  const percentage = text.trim() === '' ? 100 : Number(text);
  return Number.isFinite(percentage) ? Math.min(100, Math.max(0, percentage)) / 100 : 1;
};
