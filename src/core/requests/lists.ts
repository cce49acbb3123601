import { sameId } from '../legacy';

/**
 * Finds an object by its id. Without a match, returns the first object, or an empty one if the list is empty.
 */
export const byIdOrFirst = <T extends object>(list: T[], field: keyof T, id: unknown): Partial<T> =>
  list.find((element) => sameId(element[field], id)) ?? list[0] ?? {};
