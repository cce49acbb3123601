const isFile = (value: unknown): value is File => value instanceof File;

/**
 * Whether a value is empty: no text, an unticked box, or an object with only such values. The form adds such
 * values to records that lack them.
 */
export const isBlank = (value: unknown): boolean =>
  [undefined, null, '', false].includes(value as undefined) ||
  (typeof value === 'object' && !isFile(value) && Object.values(value ?? {}).every(isBlank));

/**
 * Whether two values mean the same to people, regardless of the types that a control or the service gives
 * them.
 */
export function isSame(one: unknown, other: unknown): boolean {
  if (isBlank(one) || isBlank(other)) return isBlank(one) && isBlank(other);
  if (isFile(one) && isFile(other)) {
    return one.name === other.name && one.size === other.size && one.lastModified === other.lastModified;
  }
  if (typeof one !== 'object' || typeof other !== 'object') return String(one) === String(other);
  const [left, right] = [one, other] as Record<string, unknown>[];
  if (Array.isArray(left) && Array.isArray(right) && left.length !== right.length) return false;
  return Object.keys({ ...left, ...right }).every((key) => isSame(left?.[key], right?.[key]));
}
