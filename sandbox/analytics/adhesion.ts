/*
 * Summarises how a set of people did in modules, as percentages of progress and as the share of
 * answers that chose each alternative. Both parts work on `Doing` records, one for a person's
 * progress in a module, and use `percentOf`, which gives 0 for an empty set. Progress depends on
 * the status and `ended_at`, passing on the last attempt of `turn`, and the answers on the last
 * attempt of `tries`.
 */
import { type Activity, findActivity } from '../world/activities';
import { type Doing, isExempted } from '../world/counting';
import type { Instance } from '../world/instance';
import { chosenIn } from '../world/marking';
import { percentOf } from './charts';

/** Percentages of finished, late, exempted, passed and failed modules. */
export function adhesionOf(doings: Doing[]) {
  // The whole is `all`, by default the full list including exempted people. Pass or fail figures
  // hand in `own` instead: with 10 records, 2 exempted and 4 of the others passed, the share is 4
  // of 8, so 50.
  const shareOf = (is: (doing: Doing) => boolean, all = doings) =>
    percentOf(all.filter(is).length, all.length);
  const isLate = ({ status }: Doing) => status === 'realizado_fora_prazo';
  const isWaiting = ({ status }: Doing) => status === 'aguardando_correcao';
  const isDone = ({ ended_at }: Doing) => ended_at !== null;
  // Lateness plays no part here, so a module finished late can still count as approved. With no
  // attempt in `turn` the result is false.
  const isApproved = ({ turn }: Doing) => turn.at(-1)?.is_approved === true;
  // Exempted people can neither pass nor fail a module.
  const own = doings.filter((doing) => !isExempted(doing));
  return {
    percentage_of_rounds_completed: shareOf((doing) => isDone(doing) && !isLate(doing)),
    percentage_of_rounds_completed_out_of_time: shareOf(isLate),
    percentage_of_rounds_not_completed: shareOf((doing) => !isDone(doing) && !isExempted(doing)),
    percentage_of_round_exempted: shareOf(isExempted),
    percentage_of_approved: shareOf((doing) => isDone(doing) && isApproved(doing), own),
    percentage_of_disapproved: shareOf(
      (doing) => isDone(doing) && !isApproved(doing) && !isWaiting(doing),
      own,
    ),
    percentage_of_awaiting_correction: shareOf(isWaiting, own),
    percentage_of_uninitiated: shareOf((doing) => !isDone(doing), own),
  };
}

/**
 * Returns how often people chose each alternative in their last attempt. For activities without alternatives,
 * returns one row with an empty text.
 */
function choicesOf(activity: Activity, doings: Doing[]) {
  const { activity_id, alternatives } = activity;
  if (!alternatives.length) return [{ alternative_text: '', percentage_of_selected_alternative: 0 }];
  // People without attempts add no answer, so the percentages refer to answers given and not to
  // all people.
  const answers = doings
    .flatMap(({ tries }) => tries.at(-1)?.answers ?? [])
    .filter((answer) => answer.activity_id === activity_id)
    .map(({ text }) => chosenIn(text, activity));
  // An answer may contain several alternatives, so the shares can exceed 100 together: if 3 of 4
  // answers include the first and 2 the second, they get 75 and 50. `includes` compares objects,
  // so `chosenIn` has to return the activity's own alternatives.
  return alternatives.map((alternative) => ({
    alternative_text: alternative.text,
    percentage_of_selected_alternative: percentOf(
      answers.filter((chosen) => chosen.includes(alternative)).length,
      answers.length,
    ),
  }));
}

/** Answers of all people to the activities of a module. */
export const answersAt = (instance: Instance, doings: Doing[]) =>
  (doings[0]?.round.activities ?? []).flatMap(({ activity_id }) => {
    // The activities come from the first record only, so `doings` must all belong to the same
    // module. Without records the result is empty.
    const activity = findActivity(instance, activity_id);
    return choicesOf(activity, doings).map((choice) => ({
      activity_id,
      activity_type_id: activity.activity_type.activity_type_id,
      statement: activity.statement || activity.title,
      ...choice,
    }));
  });
