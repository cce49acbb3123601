/** Proposes a name for a new record: `text` with the first number that no other record has. */
export function proposeDefaultName(text: string, names: string[]): string {
  const taken = new Set(names.map((name) => name.trim().toLowerCase()));
  let number = 1;
  while (taken.has(`${text} ${number}`.toLowerCase())) number += 1;
  return `${text} ${number}`;
}

/** The position after all other records. */
export const nextOrder = (records: { order?: number | null }[]) =>
  Math.max(0, ...records.map(({ order }) => Number(order) || 0)) + 1;
