/**
 * Helpers for reading the legacy service's data: a list with one entry may arrive as just that entry, true
 * and false are texts, and ids are numbers or texts.
 */

export type OneOrMany<T> = T | T[] | null | undefined;

export function asList<T>(value: OneOrMany<T>): T[] {
  if (value === null || value === undefined || value === '') return [];
  return Array.isArray(value) ? value : [value];
}

export const isTrue = (flag: unknown) => String(flag).toLowerCase() === 'true' || String(flag) === '1';

export const sameId = (one: unknown, other: unknown) =>
  one !== undefined && one !== null && other !== undefined && other !== null && String(one) === String(other);
