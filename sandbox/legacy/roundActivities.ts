/*
 * Builds the activity elements of a module's document: texts, media, player settings, the person's
 * answer and the points it earned. Each asked activity is matched with its answer by activity id.
 * The answer's share becomes a credit, and the credit is multiplied by the activity's part of the
 * round's points. The helpers shape the nested pieces, such as choices with vote counts, and leave
 * out what doesn't apply. An attempt is optional, and without one the fields copied from an answer
 * stay undefined.
 */
import type { LegacyValue } from '../kit/legacyDocument';
import { dateText } from '../kit/serviceDates';
import { type Activity, extensionsFor, findActivity } from '../world/activities';
import { TYPE_RULES } from '../world/activityTypes';
import type { Answer, Attempt, Play } from '../world/attempts';
import type { Instance } from '../world/instance';
import { choicesIn } from '../world/marking';
import { activitiesOf, alternativesOf } from '../world/randomPicks';
import type { Round } from '../world/rounds';
import { creditOf, isLateForNothing, partsOf } from '../world/scoring';

/**
 * A null share means that the answer has no mark yet, so it must be caught before the credit is
 * computed. The verdict follows the round's credit and not the raw share: a credit of 1 is
 * correct, 0.5 is partially correct and 0 is incorrect.
 */
function verdictOf(round: Round, answer: Answer): string {
  if (answer.share === null) return 'waiting';
  const credit = creditOf(round, answer.share);
  if (credit === 1) return 'correct';
  return credit > 0 ? 'partially_correct' : 'incorrect';
}

/** Number of votes for each choice, keyed by its id. */
function votesFor({ attempts }: Instance, { activity_id, alternatives }: Activity): Map<number, number> {
  // Ballots come from all attempts of the instance, not just from this person or this attempt, so
  // somebody who answered in two attempts counts twice.
  const ballots = attempts
    .flatMap(({ answers }) => answers)
    .filter((answer) => answer.activity_id === activity_id)
    .map(({ text }) => choicesIn(text));
  // Choices are keyed by the id as text, hence String(id). A choice that nobody picked still gets
  // an entry, with 0.
  return new Map(
    alternatives.map(({ alternative_id: id }) => [
      id,
      ballots.filter((choices) => choices.get(String(id))).length,
    ]),
  );
}

function choicesOf(
  instance: Instance,
  activity: Activity,
  attempt: Attempt | undefined,
  answer: Answer | undefined,
): LegacyValue {
  // Without an answer `chosen` is undefined, and so is the `answer` field of each choice.
  const chosen = answer && choicesIn(answer.text);
  // Counting reads every attempt of the instance, so it is done only for activities that display
  // the numbers. For the others both vote fields stay undefined.
  const votes = activity.display_search_indicators ? votesFor(instance, activity) : undefined;
  // The total adds up votes, not voters, which matters when one answer can hold several choices.
  // Votes of 3, 1 and 0 give 75, 25 and 0 percent. With no votes the divisor becomes 1, so the
  // result is 0 and not NaN. Rounded shares need not add up to 100: three equal choices show 33
  // each.
  const total = votes && [...votes.values()].reduce((sum, count) => sum + count, 0);
  return alternativesOf(activity, attempt).map(({ alternative_id: id, text, is_correct, allow_hide }) => ({
    alternativeId: id,
    text,
    answer: chosen?.get(String(id)),
    isCorrect: is_correct,
    canHide: allow_hide,
    percentOfUsersWhoSelectedAlternative: votes && Math.round((100 * (votes.get(id) ?? 0)) / (total || 1)),
    totalOfUsersWhoSelectedAlternative: votes?.get(id),
  }));
}

/**
 * Empty texts are dropped, so an activity without feedback sends an empty list.
 */
const feedbacksOf = ({ feedback_true, feedback_false }: Activity): LegacyValue => ({
  FEEDBACK: [
    { typeID: 'correto', text: feedback_true },
    { typeID: 'incorreto', text: feedback_false },
  ].filter(({ text }) => text),
});

/**
 * Extensions come without a dot, which is added here: 'pdf' becomes '.pdf'. An empty list gives
 * undefined, so no category is sent that would allow nothing.
 */
const categoriesOf = (extensions: string[]): LegacyValue =>
  extensions.length
    ? { CATEGORY: { EXTENSIONS: { EXTENSION: extensions.map((id) => ({ id: `.${id}` })) } } }
    : undefined;

/** Turns the line breaks of plain text into HTML. */
const markupOf = (text: string) => (/<\w/.test(text) ? text : text.replaceAll('\n', '<br>'));

/** Uploaded pictures are stored by file name, all others by address. */
const pictureOf = ({ customer_id }: Instance, { image }: Activity) =>
  !image || /^(https?:|\{origin\})/.test(image)
    ? image
    : `{origin}/files/${customer_id}/atividades/imagens/${image}`;

/**
 * The rule of the activity type comes first. If the type has no rule, or the rule yields null or
 * undefined, the file is used and then the URL. An empty string from the rule is kept because of
 * `??`, while an empty file name falls through to the URL because of `||`.
 */
const addressOf = (instance: Instance, activity: Activity, userId?: number): string =>
  TYPE_RULES[activity.activity_type.activity_type_id]?.address?.(activity, instance, userId) ??
  (activity.file || activity.url);

/** A module's activities with the person's answers so far. */
export function activityElements(play: Play, attempt: Attempt | undefined): LegacyValue[] {
  const { instance, round } = play;
  // A late attempt that earns nothing sets the credit of each activity to 0. The verdict doesn't
  // look at this, so an answer can be 'correct' and still show a score of 0.
  const isWorthless = attempt && isLateForNothing(play, attempt);
  const asked = activitiesOf(round, attempt);
  // The parts are worked out from the activities asked in this attempt, so `asked` has to be
  // determined first.
  const parts = partsOf(instance, asked);
  return asked.map(({ activity_id }) => {
    const activity = findActivity(instance, activity_id);
    const answer = attempt?.answers.find((candidate) => candidate.activity_id === activity_id);
    const credit = isWorthless ? 0 : creditOf(round, answer?.share);
    // With 100 points, a part of one third and full credit, the product 33.33… is sent as 33.3,
    // because the score is rounded to one decimal. An activity without a part earns 0.
    const points = round.points * (parts.get(activity_id) ?? 0) * credit;
    // `isDone` asks only whether an answer exists, so an answer that waits for its mark counts as
    // done. `originalAddress` is built without a user id and can differ from `address` just for
    // types whose rule uses that id.
    return {
      activityId: activity_id,
      type: activity.activity_type.activity_type_id,
      title: activity.title,
      question: markupOf(activity.statement),
      image: pictureOf(instance, activity),
      address: addressOf(instance, activity, attempt?.user_id),
      originalAddress: addressOf(instance, activity),
      previewInPlayer: activity.preview_in_player,
      parameters: activity.parameters,
      userfile: attempt?.files[activity_id],
      CATEGORIES: categoriesOf(extensionsFor(activity)),
      showControls: activity.display_controls,
      allowPlaybackRate: activity.allow_playback_rate,
      autoPlay: activity.auto_play,
      location: attempt?.locations[activity_id],
      isDone: answer !== undefined,
      isCorrect: answer && verdictOf(round, answer),
      score: Math.round(points * 10) / 10,
      answer: answer?.text,
      answerDate: answer && dateText(answer.answered_at),
      answeredLate: answer?.is_late,
      feedback: answer?.feedback,
      comment: activity.display_comment && activity.comment_moment_answer_id !== 2,
      commentAnswerMoment: activity.comment_moment_answer_id === 3 ? 'ActivitiesCommentAfteDone' : undefined,
      enableHint: activity.allow_hint || activity.enable_hint,
      HINT: activity.hint ? { text: activity.hint } : undefined,
      allowDeleteAlternative: activity.allow_eliminate_alternative,
      displaySearchIndicators: activity.display_search_indicators,
      ALTERNATIVE: choicesOf(instance, activity, attempt, answer),
      FEEDBACKS: feedbacksOf(activity),
    };
  });
}
