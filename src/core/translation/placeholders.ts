export type PlaceholderValues = Record<string, unknown>;

/** Replaces placeholders by their values. Those without a value stay. */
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
