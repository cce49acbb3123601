import type { EntityName } from '~/data/entityNames';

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
 * What the store holds under each entity name. The feature that loads an entity declares its body:
 *
 *     declare module '~/core/store/entityBodies' {
 *       interface EntityBodies { user: ResultBody<User> }
 *     }
 *
 * Every field is optional, since an entity is an empty record before its first load and after sign-out.
 */
// biome-ignore lint/suspicious/noEmptyInterface: features add their entities by declaration merging
export interface EntityBodies {}

export type EntityBody<N extends EntityName> = N extends keyof EntityBodies ? EntityBodies[N] : unknown;
