import { sameId } from '../legacy';

/** The element with this id, otherwise the first one, otherwise an empty record. */
export const byIdOrFirst = <T extends object>(list: T[], field: keyof T, id: unknown): Partial<T> =>
  list.find((element) => sameId(element[field], id)) ?? list[0] ?? {};
