/**
 * Creates a signal for data outside the store. `tell` reports a change; components listen through
 * `useSyncExternalStore`.
 */
export function changeSignal() {
  const listeners = new Set<() => void>();
  return {
    /** Returns a function that ends the subscription. */
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    tell() {
      for (const listener of listeners) listener();
    },
  };
}
