import { useSyncExternalStore } from 'react';
import { tabStorage } from '../device/storage';
import { selectIdentity } from '../store/auth';
import { changeSignal } from '../store/changeSignal';
import { useAppSelector } from '../store/store';

/**
 * Choices that belong to a draft but cannot be stored as text, such as files. They are lost when the page
 * closes.
 */
const beside = new Map<string, object>();
const sending = new Set<string>();
const { subscribe, tell } = changeSignal();

const read = (key: string) => tabStorage.getItem(key) ?? '';

function keep(key: string, text: string) {
  if (text) tabStorage.setItem(key, text);
  else tabStorage.removeItem(key);
  tell();
}

const NOTHING = {};

/**
 * Keeps a text that people are writing until it is sent or emptied, also over reloads and signing in again.
 * Choices beside the text are lost on a reload.
 */
export function useDraft<Choices extends object>(name: string) {
  const { customerId, userId } = useAppSelector(selectIdentity);
  const key = `draft_${customerId}_${userId}_${name}`;
  const text = useSyncExternalStore(subscribe, () => read(key));
  const choices = useSyncExternalStore(subscribe, () => beside.get(key) ?? NOTHING) as Partial<Choices>;
  const isSending = useSyncExternalStore(subscribe, () => sending.has(key));

  function choose(change: Partial<Choices>) {
    beside.set(key, { ...beside.get(key), ...change });
    tell();
  }
  function clear() {
    beside.delete(key);
    keep(key, '');
  }

  /** Empties the draft if `post` returns true. */
  async function send(post: () => Promise<boolean>) {
    sending.add(key);
    tell();
    try {
      if (await post()) clear();
    } finally {
      sending.delete(key);
      tell();
    }
  }
  return { text, setText: (next: string) => keep(key, next), choices, choose, clear, isSending, send };
}
