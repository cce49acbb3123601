import type { CellRule } from './types';

/** Finds the text that a column's rule gives for a cell's value; undefined if no condition is met. */
export function resolveRule(rule: CellRule | undefined, value: unknown): string | undefined {
  if (typeof rule === 'string') return rule;
  if (!Array.isArray(rule)) return;

  let result: string | undefined;
  for (const [name, condition] of rule.flatMap((entry) => Object.entries(entry ?? {}))) {
    if (!condition) continue;
    const holds =
      ('equal' in condition && value === condition.equal) ||
      ('notequal' in condition && value !== condition.notequal);
    if (holds) result = name;
  }
  return result;
}

const OFF_VALUES: unknown[] = [false, 0, 'false', '0', 'inativo'];

/**
 * Whether a value means "off". The services write this in several ways, such as `false`, "0" and "inativo".
 */
export const isOff = (value: unknown) =>
  OFF_VALUES.includes(typeof value === 'string' ? value.toLowerCase() : value);
