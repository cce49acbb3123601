export type LegacyValue =
  string | number | boolean | null | undefined | LegacyValue[] | { [name: string]: LegacyValue };

/**
 * A legacy page's answer, XML put into JSON: every value is a text, an element that appears once is a record
 * instead of a list, and an element without content is left out.
 */
function asXml(value: LegacyValue): unknown {
  if (value === null || value === undefined) return undefined;
  if (Array.isArray(value)) return value.length > 1 ? value.map(asXml) : asXml(value[0]);
  if (typeof value !== 'object') return String(value);
  return Object.fromEntries(Object.entries(value).map(([name, content]) => [name, asXml(content)]));
}

export const legacyDocument = (root: LegacyValue) => ({ ROOT: asXml(root) ?? {} });
