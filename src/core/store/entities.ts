import type { UnknownAction } from '@reduxjs/toolkit';
import type { EntityName } from '~/core/store/entityBodies';
import type { EntityBody } from './entityBodies';

/**
 * An entity is a named part of the store, such as the list of tracks. An entity has no entry before the first
 * action that concerns it.
 */
type EntitiesState = Partial<Record<EntityName, unknown>>;

interface EntityAction extends UnknownAction {
  name?: string;
  payload?: unknown;
}

/** Replaces all data under one name in the store. Only loads use this action. */
export const setEntity = (name: string, payload: unknown) => ({ type: 'entity/set' as const, name, payload });

export const clearEntity = (name: string) => ({ type: 'entity/clear' as const, name });

export const mergeEntityResult = (name: EntityName, payload: object) => ({
  type: 'entity/mergeResult' as const,
  name,
  payload,
});

type BodyReader = (body: unknown) => unknown;

/** Functions that convert an entity's responses before they enter the store, by the entity's name. */
const bodyReaders = new Map<string, BodyReader>();
const startValues: Partial<Record<EntityName, unknown>> = {};

/**
 * Sets the start value of one part of the store, and how to convert responses for it. Features may call this
 * after the store has been created.
 */
export function defineEntityShape(name: EntityName, options: { start?: unknown; read?: BodyReader }) {
  if (options.read) bodyReaders.set(name, options.read);
  if (options.start) startValues[name] = options.start;
}

type BodyUpdate = (body: unknown, payload: unknown) => unknown;

const bodyUpdates = new Map<string, BodyUpdate>();

/** Defines an action that changes the entity `name` with `update`, and returns the action's creator. */
export function defineEntityAction<N extends EntityName, Payload>(
  name: N,
  change: string,
  update: (body: EntityBody<N>, payload: Payload) => EntityBody<N>,
) {
  const type = `entity/${name}/${change}`;
  bodyUpdates.set(type, update as BodyUpdate);
  return (payload: Payload) => ({ type, name, payload });
}

const UNTOUCHED = {};

const NONE: EntitiesState = {};

function bodyOf(entities: EntitiesState, name: EntityName): unknown {
  return name in entities ? entities[name] : (startValues[name] ?? UNTOUCHED);
}

function nextBody(action: EntityAction, current: unknown): unknown {
  switch (action.type) {
    case 'entity/clear':
      return {};
    case 'entity/set':
      return bodyReaders.get(action.name ?? '')?.(action.payload) ?? action.payload;
    case 'entity/mergeResult': {
      const result = (current as { result?: object }).result;
      return { ...(current as object), result: { ...result, ...(action.payload as object) } };
    }
    default:
      return bodyUpdates.get(action.type)?.(current, action.payload) ?? current;
  }
}

/**
 * Changes only the part of the store that the action names, so that actions stay fast however many parts
 * there are.
 */
export function entitiesReducer(current = NONE, action: EntityAction): EntitiesState {
  const name = action.name as EntityName | undefined;
  if (!name) return current;
  const before = bodyOf(current, name);
  const body = nextBody(action, before);
  return body === before ? current : { ...current, [name]: body };
}

export function selectEntity<N extends EntityName>(
  state: { entities: EntitiesState },
  name: N,
): EntityBody<N> {
  return bodyOf(state.entities, name) as EntityBody<N>;
}

type EditedName = EntityName extends infer N ? (N extends `${infer Name}__inEditor` ? Name : never) : never;

/** The name of a part of the store, or of the copy that administration screens edit. */
export const copyOf = <N extends EditedName & EntityName>(name: N, inEditor = false): N | `${N}__inEditor` =>
  inEditor ? `${name}__inEditor` : name;

const NOTHING: never[] = [];

type ListItem<N extends EntityName> = EntityBody<N> extends { results?: (infer Item)[] } ? Item : unknown;
type ResultOf<N extends EntityName> = EntityBody<N> extends { result?: infer Result } ? Result : unknown;

export function selectResults<N extends EntityName>(
  state: { entities: EntitiesState },
  name: N,
): ListItem<N>[] {
  const results = (bodyOf(state.entities, name) as { results?: unknown } | undefined)?.results;
  return Array.isArray(results) ? results : NOTHING;
}

export function selectResult<N extends EntityName>(
  state: { entities: EntitiesState },
  name: N,
): ResultOf<N> | undefined {
  return (bodyOf(state.entities, name) as { result?: ResultOf<N> } | undefined)?.result;
}
