import { isEqual } from 'es-toolkit';
import { sameId } from '~/core/legacy';
import type { ActivityTypeId } from '~/data/activityTypeTable';
import type { ActivityValues, AlternativeValues } from './activityValues';

/**
 * The right answers to an activity's questions, by the ids that learners' answers name. In a list of
 * statements, each has a right answer: true or false.
 */
function rightAnswers(type: ActivityTypeId, { alternatives, questions = [] }: ActivityValues) {
  const choices = [
    ...(alternatives ?? []).map(({ alternative_id: id, is_correct }) => ({ id, is_correct })),
    ...questions
      // The form keeps the choices of a question that has got another type, but a save deletes them.
      .flatMap(({ type_answer, form_choices }) => (type_answer === 'multipla_escolha' ? form_choices : []))
      .map(({ form_choice_id: id, is_correct }) => ({ id, is_correct })),
  ];
  return new Set(
    choices
      .filter(({ is_correct }) => is_correct || type === 'verdadeiro_falso')
      .map(({ id, is_correct }) => `${id}=${is_correct === true}`),
  );
}

/** Whether a save changes which answers are right, so that learners' results may change. */
export const changesRightAnswers = (type: ActivityTypeId, stored: ActivityValues, values: ActivityValues) =>
  !isEqual(rightAnswers(type, stored), rightAnswers(type, values));

/**
 * Gives options that were removed and typed again the ids under which they are stored, because learners'
 * answers name these ids.
 */
export function recogniseAlternatives(own: ActivityValues, stored: ActivityValues): ActivityValues {
  const { alternatives } = own;
  if (!alternatives) return own;
  const isIn = (list: AlternativeValues[], { alternative_id }: AlternativeValues) =>
    list.some((one) => sameId(one.alternative_id, alternative_id));
  const removed = (stored.alternatives ?? []).filter((one) => !isIn(alternatives, one));
  const takeId = ({ text }: AlternativeValues) => {
    const place = removed.findIndex((one) => one.text?.trim() === text?.trim());
    return place < 0 ? undefined : removed.splice(place, 1)[0]?.alternative_id;
  };
  return {
    ...own,
    alternatives: alternatives.map((one) =>
      one.alternative_id ? one : { ...one, alternative_id: takeId(one) },
    ),
  };
}
