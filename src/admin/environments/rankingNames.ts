import type { EnvironmentValues } from './environments';

type NameField = 'show_name_in_ranking_above_score' | 'show_group_name_in_ranking_above_score';

/** Reads the typed lowest score for a name in a ranking. Null means no limit. */
function boundOf(entered: number | string | null | undefined): number | null {
  if (entered === undefined) return null;
  const bound = Number(entered);
  return Number.isNaN(bound) ? null : bound;
}

/**
 * The service's number for the names that a ranking shows: -1 for none, -2 for all, otherwise the lowest
 * score. `keepsZero` is for groups, which may have no points.
 */
export function nameRuleOf(values: EnvironmentValues, field: NameField, keepsZero = false): number | null {
  if (!values[`${field}__checked`]) return -1;
  // Without a choice, all names show.
  if (values[`${field}__criteria`] !== 'parcial') return -2;
  const bound = boundOf(values[`${field}__lowerThan`]);
  return bound !== null && bound <= 0 && !keepsZero ? -2 : bound;
}
