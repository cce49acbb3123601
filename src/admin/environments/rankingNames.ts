import type { EnvironmentValues } from './environments';

type NameField = 'show_name_in_ranking_above_score' | 'show_group_name_in_ranking_above_score';

/** A field without a value asks for nothing; what is no number cannot be kept. */
function boundOf(entered: number | string | null | undefined): number | null {
  if (entered === undefined) return null;
  const bound = Number(entered);
  return Number.isNaN(bound) ? null : bound;
}

/**
 * The service's value for the names that a ranking shows: -1 for none, -2 for all, otherwise for those above a score.
 * `keepsZero` for groups, some of which have no points at all.
 */
export function nameRuleOf(values: EnvironmentValues, field: NameField, keepsZero = false): number | null {
  if (!values[`${field}__checked`]) return -1;
  if (values[`${field}__criteria`] === 'todos') return -2;
  const bound = boundOf(values[`${field}__lowerThan`]);
  return bound !== null && bound <= 0 && !keepsZero ? -2 : bound;
}
