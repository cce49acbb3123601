import { sameId } from '../legacy';

/** The element with this id, else the first one, else an empty record. */
export const byIdOrFirst = <T extends object>(list: T[], field: keyof T, id: unknown): Partial<T> =>
  list.find((element) => sameId(element[field], id)) ?? list[0] ?? {};

/** Runs an operation on one element after the other; the first failure ends it. */
export async function forEachSequential<T>(
  list: T[],
  operation: (element: T, index: number, list: T[]) => Promise<unknown>,
): Promise<void> {
  for (const [index, element] of list.entries()) await operation(element, index, list);
}
