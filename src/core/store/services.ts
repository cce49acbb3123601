/*
 * Tracks the requests for each part of the store: whether one is running, its last error, and the
 * responses kept under their request keys. The action creators carry the part's name beside
 * `type`, and `servicesReducer` uses it to find the entry that `nextService` then updates.
 * Restored responses cover many parts at once and therefore take their own path through
 * `withRestored`.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import type { EntityName } from '~/core/store/entityBodies';
import { type FailedResponse, failedResponseOf } from '../http/apiError';

interface RequestCacheEntry {
  /** when the response was kept, in epoch milliseconds */
  date: number;
  response: unknown;
  /**
   * the person who got the response; undefined if the response is the same for all or its address names the
   * person
   */
  viewer?: string | number;
}

interface ServiceError {
  name: string;
  message: string;
  stack?: string;
  /** the service's response, if there was one */
  response?: FailedResponse;
}

export interface ServiceState {
  meta: { error: ServiceError | null; isFetching: boolean };
  request: Record<string, RequestCacheEntry>;
}

/** State of the requests for each part of the store. A part has no entry before its first request. */
type ServicesState = Partial<Record<EntityName, ServiceState>>;

const IDLE = { error: null, isFetching: false };
const FETCHING = { error: null, isFetching: true };
/**
 * Stands in for a part without an entry, so that reducers need no special case for the first
 * request.
 */
const UNASKED: ServiceState = { meta: IDLE, request: {} };
const NONE: ServicesState = {};

export const requestStarted = (name: string) => ({ type: 'service/request' as const, name });
export const requestSucceeded = (name: string) => ({ type: 'service/success' as const, name });
export const requestFailed = (name: string, error: unknown) => ({
  type: 'service/failure' as const,
  name,
  payload: error,
});
/**
 * Takes the time when the action is created, which keeps the reducer free of side effects.
 */
export const responseKept = (name: string, key: string, response: unknown, viewer?: string | number) => ({
  type: 'service/kept' as const,
  name,
  payload: { [key]: { date: Date.now(), response, viewer } } as ServiceState['request'],
});
/** Adds the responses that earlier visits have kept on the device. */
export const responsesRestored = (payload: Partial<Record<EntityName, ServiceState['request']>>) => ({
  type: 'service/restored' as const,
  payload,
});

type ServiceAction =
  | ReturnType<typeof requestStarted>
  | ReturnType<typeof requestSucceeded>
  | ReturnType<typeof requestFailed>
  | ReturnType<typeof responseKept>;

/**
 * Copies selected fields of an `Error`. Anything else that was thrown becomes the message:
 * 'timeout' gives `{ name: 'Error', message: 'timeout' }`.
 */
function describeError(error: unknown): ServiceError {
  if (error instanceof Error) {
    const { name, message, stack } = error;
    const { status, data } = failedResponseOf(error);
    return { name, message, stack, response: { status, data } };
  }
  return { name: 'Error', message: String(error) };
}

function nextService(service: ServiceState, action: ServiceAction): ServiceState {
  switch (action.type) {
    case 'service/request':
      // `FETCHING` also drops the error of the previous request.
      return { ...service, meta: FETCHING };
    case 'service/success':
      return { ...service, meta: IDLE };
    case 'service/failure':
      return { ...service, meta: { error: describeError(action.payload), isFetching: false } };
    case 'service/kept':
      // Replaces an entry with the same key and leaves `meta` alone, so keeping a response doesn't
      // end the fetching state.
      return { ...service, request: { ...service.request, ...action.payload } };
    default:
      return service;
  }
}

function withRestored(state: ServicesState, restored: Partial<Record<EntityName, ServiceState['request']>>) {
  const next = { ...state };
  for (const [name, request] of Object.entries(restored) as [EntityName, ServiceState['request']][]) {
    const service = state[name] ?? UNASKED;
    // Spread last, responses already in the store win over those from the device. With `a` and `b`
    // on the device and a newer `a` in the store, the result has the newer `a` and the device's
    // `b`.
    next[name] = { ...service, request: { ...request, ...service.request } };
  }
  return next;
}

export function servicesReducer(current = NONE, action: UnknownAction): ServicesState {
  if (action.type === 'service/restored') {
    return withRestored(current, (action as ReturnType<typeof responsesRestored>).payload);
  }
  const service = current[action.name as EntityName] ?? UNASKED;
  const next = nextService(service, action as ServiceAction);
  // Every action of the store arrives here, many without a `name`. `nextService` returns the same
  // object for those, so the state keeps its identity and gets no stray entry.
  return next === service ? current : { ...current, [action.name as EntityName]: next };
}

export function selectIsFetching(state: { services: ServicesState }, name: EntityName): boolean {
  return state.services[name]?.meta.isFetching ?? false;
}

export const selectIsAnythingFetching = ({ services }: { services: ServicesState }): boolean =>
  Object.values(services).some(({ meta }) => meta.isFetching);

/**
 * One shared object, because a new `{}` on each call would look like a change to `useSelector`.
 */
const NO_ERROR: Partial<ServiceError> = {};

export function selectServiceError(
  state: { services: ServicesState },
  name: EntityName,
): Partial<ServiceError> {
  return state.services[name]?.meta.error ?? NO_ERROR;
}
