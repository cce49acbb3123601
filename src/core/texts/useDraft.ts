import { useSyncExternalStore } from 'react';
import { deviceStorage, subscribeToOtherTabs } from '../device/storage';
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
subscribeToOtherTabs(tell);

const NOTHING = {};

/**
 * Keeps a text that people are writing until it is sent or emptied, also over reloads and signing in again.
 * All tabs show the same text, unless `storage` is `tabStorage`. Choices beside the text are lost on a
 * reload.
 */
export function useDraft<Choices extends object>(name: string, storage = deviceStorage) {
  const { customerId, userId } = useAppSelector(selectIdentity);
  const key = `draft_${customerId}_${userId}_${name}`;
  const read = () => storage.getItem(key) ?? '';
  const text = useSyncExternalStore(subscribe, read);
  const choices = useSyncExternalStore(subscribe, () => beside.get(key) ?? NOTHING) as Partial<Choices>;
  const isSending = useSyncExternalStore(subscribe, () => sending.has(key));

  function choose(change: Partial<Choices>) {
    beside.set(key, { ...beside.get(key), ...change });
    tell();
  }
  function setText(next: string) {
    if (next) storage.setItem(key, next);
    else storage.removeItem(key);
    tell();
  }
  function clear() {
    beside.delete(key);
    setText('');
  }

  /** Empties the draft if `post` returns true. A text that another tab has changed meanwhile stays. */
  async function send(post: () => Promise<boolean>) {
    const sent = read();
    sending.add(key);
    tell();
    try {
      if (await post()) {
        beside.delete(key);
        if (read() === sent) setText('');
      }
    } finally {
      sending.delete(key);
      tell();
    }
  }
  return { text, setText, choices, choose, clear, isSending, send };
}
