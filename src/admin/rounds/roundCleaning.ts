import { mapValues, pickBy } from 'es-toolkit';
import type { Certificate } from '~/core/certificates/certificates';
import { DEFAULT_ROUND_CERTIFICATE_NAME, defaultCertificate } from '../environments/newEnvironment';
import { isSame } from '../kit/form/isSame';
import { periodOf } from './period';
import type { RoundValues } from './roundValues';

const WITHOUT_STARS = [0, 0, 0];

/**
 * Percentages of the score for one, two and three stars; by default 70, 100 and 100. Modules without
 * `show_stars` keep theirs, which the form doesn't show.
 */
function scoresOf({ show_stars, star1, star2, star3, scores }: RoundValues): RoundValues['scores'] {
  if (show_stars === false) return WITHOUT_STARS;
  if (!show_stars) return scores;
  const [first = 70, second, third] = scores ?? [];
  return [Number(star1 ?? first), Number(star2 ?? second) || 100, Number(star3 ?? third) || 100];
}

/** Switches that only the V2 editor of modules has, each with the field that it switches on. */
const RULES = {
  enable_total_bonus_when_approved: 'total_bonus_when_approved',
  enable_coin_bonus: 'number_of_coins',
  enable_prerequisite_between_modules: 'prerequisite',
  show_stopwatch: 'limit_time',
  allow_multiple_tries: 'attempts',
} as const;

const isFilledIn = (rule: RoundValues[(typeof RULES)[keyof typeof RULES]]) =>
  Array.isArray(rule) ? rule.length > 1 : Number(rule) > 0;

/** A switch that was never stored counts as on if its field is filled in. */
export const readSwitches = (round: RoundValues) =>
  mapValues(RULES, (rule, name) => round[name] ?? isFilledIn(round[rule]));

/**
 * The classic editor has no switches. If a field was changed there, its stored switch is set to on if
 * the field has a value, otherwise to off.
 */
const followRules = (round: RoundValues, stored: RoundValues | undefined) =>
  pickBy(
    mapValues(RULES, (rule) => isFilledIn(round[rule])),
    (_, name) => round[name] !== undefined && !isSame(round[RULES[name]], stored?.[RULES[name]]),
  );

/** All switches of a module, each followed by the fields that only count while the switch is on. */
export const SWITCHES: (keyof RoundValues)[][] = [
  ...(Object.entries(RULES) as (keyof RoundValues)[][]),
  ['show_stars', 'star1', 'scores'],
  ['enable_round_certificate', 'certificate_id'],
];

/**
 * Returns the value to send for a field behind a switch. The form keeps the value while the switch is off,
 * and shows the value again with the switch. A field whose switch was off before keeps the stored value.
 */
function behind<Name extends 'show_stopwatch' | 'allow_multiple_tries'>(
  name: Name,
  round: RoundValues,
  stored: RoundValues | undefined,
  empty: RoundValues[(typeof RULES)[Name]],
) {
  if (round[name]) return round[RULES[name]];
  return stored && !readSwitches(stored)[name] ? stored[RULES[name]] : empty;
}

/** Empties fields whose switch is off. */
const switched = (round: RoundValues, stored: RoundValues | undefined) => ({
  total_bonus_when_approved: round.enable_total_bonus_when_approved ? round.total_bonus_when_approved : 0,
  number_of_coins: round.enable_coin_bonus ? String(round.number_of_coins ?? '') : '',
  prerequisite: (round.enable_prerequisite_between_modules && round.prerequisite) || null,
  limit_time: behind('show_stopwatch', round, stored, 0),
  attempts: behind('allow_multiple_tries', round, stored, round.attempts?.slice(0, 1)),
});

/**
 * Prepares the values of the V2 editor for saving. If people rename a module without a subject
 * (`subject`), the new name is also saved as the subject.
 */
export function sanitizeRound(
  round: RoundValues,
  certificates: Certificate[],
  stored?: RoundValues,
): RoundValues {
  const { star1, star2, star3, challenge = {}, ...rest } = round;
  const chosen = Number(round.certificate_id) || null;
  return {
    ...rest,
    ...switched(round, stored),
    scores: scoresOf(round),
    subject: round.subject || (round.name === stored?.name ? round.subject : round.name),
    certificate_id: round.enable_round_certificate
      ? (chosen ?? defaultCertificate(certificates, DEFAULT_ROUND_CERTIFICATE_NAME))
      : chosen,
    certificate_view_rule: round.certificate_view_rule ?? 'round_completed',
    ...periodOf(round),
    challenge: {
      ...challenge,
      target_audience_id: (challenge.status && challenge.target_audience_id) || 'competicao',
    },
  };
}

/**
 * Percentages of the score for one, two and three stars in the classic editor, unless people choose others.
 */
export const CLASSIC_SCORES = [70, 85, 100];

/**
 * Copies the percentages for one, two and three stars from a list into three fields that the classic editor
 * edits. Percentages that a module lacks get their defaults.
 */
export function readScores<Round extends Partial<RoundValues>>(round: Round) {
  const scores = CLASSIC_SCORES.map((score, place) => round.scores?.[place] ?? score);
  const [star1, star2, star3] = scores;
  return { ...round, scores, star1, star2, star3 };
}

/** Prepares the values of the classic editor for saving. */
export const sanitizeClassicRound = (
  { star1, star2, star3, ...round }: RoundValues,
  stored?: RoundValues,
): RoundValues => ({
  ...round,
  ...followRules(round, stored),
  scores: [star1, star2, star3].map((star, place) => Number(star ?? round.scores?.[place])),
  number_of_coins: String(round.number_of_coins ?? ''),
  prerequisite: round.prerequisite || null,
});
