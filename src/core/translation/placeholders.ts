export type PlaceholderValues = Record<string, unknown>;

/** Puts the values in place; a placeholder without a value stays as it was written. */
export function fillPlaceholders<Text extends string | undefined>(
  text: Text,
  values: PlaceholderValues,
): Text {
  if (!text) return text;
  return text.replace(/\{\{(.*?)\}\}/g, (occurrence, name: string) => {
    const value = values[name];
    return value === undefined || value === null || value === false || value === ''
      ? occurrence
      : String(value);
  }) as Text;
}
