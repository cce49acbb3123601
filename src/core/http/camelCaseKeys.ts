const camelCase = (key: string) =>
  key
    .replace(/^[_\-\s]+/, '')
    .replace(/[_\-\s]+(.)?/g, (_, letter: string | undefined) => letter?.toUpperCase() ?? '')
    .replace(/^[A-Z]/, (letter) => letter.toLowerCase());

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;

/** Every key of the value in camelCase, through nested records and lists; values stay as they are. */
export function camelCaseKeys(value: unknown): unknown {
  // The records of a long list have the same keys, each of which is worked out once.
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
