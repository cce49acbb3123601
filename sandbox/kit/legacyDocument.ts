export type LegacyValue =
  string | number | boolean | null | undefined | LegacyValue[] | { [name: string]: LegacyValue };

/**
 * An answer of a legacy page: XML converted to JSON. All values are texts, single elements are not in a list,
 * and empty elements are missing.
 */
function asXml(value: LegacyValue): unknown {
  if (value === null || value === undefined) return undefined;
  if (Array.isArray(value)) return value.length > 1 ? value.map(asXml) : asXml(value[0]);
  if (typeof value !== 'object') return String(value);
  return Object.fromEntries(Object.entries(value).map(([name, content]) => [name, asXml(content)]));
}

export const legacyDocument = (root: LegacyValue) => ({ ROOT: asXml(root) ?? {} });
