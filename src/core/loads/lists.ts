import { sameId } from '../legacy';

/** The element with this id, otherwise the first one, otherwise an empty record. */
export const byIdOrFirst = <T extends object>(list: T[], field: keyof T, id: unknown): Partial<T> =>
  list.find((element) => sameId(element[field], id)) ?? list[0] ?? {};

/** Runs an operation for one element after the other. Stops at the first failure. */
export async function forEachSequential<T>(
  list: T[],
  operation: (element: T, index: number, list: T[]) => Promise<unknown>,
): Promise<void> {
  for (const [index, element] of list.entries()) await operation(element, index, list);
}
