export type LegacyValue =
  string | number | boolean | null | undefined | LegacyValue[] | { [name: string]: LegacyValue };

/**
 * Converts a value to the format of older `.aspx` requests, which is XML turned into JSON: all values are
 * texts, single elements are not in a list, and empty elements are missing.
 */
function asXml(value: LegacyValue): unknown {
  if (value === null || value === undefined) return undefined;
  if (Array.isArray(value)) return value.length > 1 ? value.map(asXml) : asXml(value[0]);
  if (typeof value !== 'object') return String(value);
  return Object.fromEntries(Object.entries(value).map(([name, content]) => [name, asXml(content)]));
}

export const legacyDocument = (root: LegacyValue) => ({ ROOT: asXml(root) ?? {} });
