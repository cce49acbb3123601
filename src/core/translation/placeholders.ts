export type PlaceholderValues = Record<string, unknown>;

/** Every "{{name}}" of a text, in order, with the name inside the braces. */
export function findPlaceholders(text: string): { occurrence: string; name: string }[] {
  return Array.from(text.matchAll(/\{\{(.*?)\}\}/g), ([occurrence, name = '']) => ({ occurrence, name }));
}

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
