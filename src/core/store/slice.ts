import type { PayloadAction as Change } from '@reduxjs/toolkit';

type Reducer<State> = (state: State, change: Change<never>) => State;

/**
 * The action creators of a slice, with the payload type of each reducer. Reducers without a payload get a
 * creator without arguments.
 */
type ActionsOf<Reducers> = {
  [Name in keyof Reducers]: Reducers[Name] extends (state: never, change: Change<infer Payload>) => unknown
    ? unknown extends Payload
      ? () => Change<undefined>
      : undefined extends Payload
        ? (payload?: Payload) => Change<Payload | undefined>
        : (payload: Payload) => Change<Payload>
    : never;
};

/**
 * Creates a part of the store. Reducers must return a new state: Redux Toolkit's `createSlice`, which lets
 * them change the old one, would add 7 kB to the sign-in page.
 */
export function createSlice<State, Reducers extends Record<string, Reducer<State>>>(
  name: string,
  start: State,
  reducers: Reducers,
) {
  const typed = Object.entries(reducers).map(([action, reducer]) => [`${name}/${action}`, reducer] as const);
  const byType = new Map<string, Reducer<State>>(typed);
  const actions = Object.keys(reducers).map((action) => [
    action,
    (payload?: unknown) => ({ type: `${name}/${action}`, payload }),
  ]);
  return {
    actions: Object.fromEntries(actions) as ActionsOf<Reducers>,
    reducer: (state = start, change: { type: string }): State =>
      byType.get(change.type)?.(state, change as Change<never>) ?? state,
  };
}
