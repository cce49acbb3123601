/** Response of the REST API with a single item; empty before the first load. */
export interface ResultBody<T> {
  result?: T;
}

/** Response of the REST API with a list; empty before the first load. */
export interface ListBody<T> {
  count?: number;
  results?: T[];
}

/**
 * The data in the store, by name. The feature that loads data declares their name and their type:
 *
 *     declare module '~/core/store/entityBodies' {
 *       interface EntityBodies { user: ResultBody<User> }
 *     }
 *
 * The suffix `__inEditor` marks the copy that an administration screen edits while learners' pages keep theirs. The
 * suffix `__inList` marks the search results of a list, while its screen keeps the complete data.
 *
 * Declare every field as optional, because the data are an empty object before their first load and after sign-out.
 */
// biome-ignore lint/suspicious/noEmptyInterface: features add their entities by declaration merging
export interface EntityBodies {}

export type EntityName = keyof EntityBodies;
export type EntityBody<N extends EntityName> = EntityBodies[N];
