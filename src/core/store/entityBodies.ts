/** A REST answer with one record; empty before the first load. */
export interface ResultBody<T> {
  result?: T;
}

/** A REST answer with a list; empty before the first load. */
export interface ListBody<T> {
  count?: number;
  results?: T[];
}

/**
 * What the store holds under each entity name. The feature that loads an entity declares its name and its body:
 *
 *     declare module '~/core/store/entityBodies' {
 *       interface EntityBodies { user: ResultBody<User> }
 *     }
 *
 * The suffix `__inEditor` marks the copy that an administration screen edits while learners' pages keep theirs. The
 * suffix `__inList` marks the search results of a list, while its screen keeps the complete data.
 *
 * Declare every field as optional: an entity is an empty record before its first load and after sign-out.
 */
// biome-ignore lint/suspicious/noEmptyInterface: features add their entities by declaration merging
export interface EntityBodies {}

export type EntityName = keyof EntityBodies;
export type EntityBody<N extends EntityName> = EntityBodies[N];
