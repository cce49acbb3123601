const camelCase = (key: string) =>
  key
    .replace(/^[_\-\s]+/, '')
    .replace(/[_\-\s]+(.)?/g, (_, letter: string | undefined) => letter?.toUpperCase() ?? '')
    .replace(/^[A-Z]/, (letter) => letter.toLowerCase());

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;

/** Converts all keys to camelCase, also in nested objects and lists. Values stay unchanged. */
export function camelCaseKeys(value: unknown): unknown {
  // Remembers each converted key, because all objects in a long list have the same keys.
  const known = new Map<string, string>();
  function convert(item: unknown): unknown {
    if (Array.isArray(item)) return item.map(convert);
    if (!isRecord(item)) return item;
    const converted: Record<string, unknown> = {};
    for (const key in item) {
      const name = known.get(key) ?? camelCase(key);
      known.set(key, name);
      converted[name] = convert(item[key]);
    }
    return converted;
  }
  return convert(value);
}
