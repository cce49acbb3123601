import { useSyncExternalStore } from 'react';
import { selectIdentity } from './store/auth';
import { useAppSelector } from './store/store';

/** What the window's storage would not take: the page still has it. */
const held = new Map<string, string>();
const sending = new Set<string>();
const listeners = new Set<() => void>();

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

function tell() {
  for (const listener of listeners) listener();
}

function read(key: string): string {
  try {
    return held.get(key) ?? sessionStorage.getItem(key) ?? '';
  } catch {
    return '';
  }
}

function keep(key: string, text: string) {
  try {
    held.delete(key);
    if (text) sessionStorage.setItem(key, text);
    else sessionStorage.removeItem(key);
  } catch (error) {
    console.warn(error);
    held.set(key, text);
  }
  tell();
}

/**
 * A text that somebody is writing, kept in this window until it is sent or emptied: it outlives a failure, a look
 * elsewhere, a reload and signing in again. Whoever comes back while it is on its way finds it so.
 */
export function useDraft(name: string) {
  const { customerId, userId } = useAppSelector(selectIdentity);
  const key = `draft_${customerId}_${userId}_${name}`;
  const text = useSyncExternalStore(subscribe, () => read(key));
  const isSending = useSyncExternalStore(subscribe, () => sending.has(key));

  /** Empties it once `post` has told that it is sent. */
  async function send(post: () => Promise<boolean>) {
    sending.add(key);
    tell();
    try {
      if (await post()) keep(key, '');
    } finally {
      sending.delete(key);
      tell();
    }
  }
  return { text, setText: (next: string) => keep(key, next), isSending, send };
}
