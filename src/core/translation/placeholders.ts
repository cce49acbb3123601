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

/** Gives a unit the form for its number: "1 day(s)" becomes "1 day", "2 day(s)" becomes "2 days". */
export const fitUnits = (text: string) =>
  text.replace(/(\d+) (\p{L}+)\(s\)/gu, (_, amount, unit) => `${amount} ${unit}${amount === '1' ? '' : 's'}`);
