import { useState } from 'react';
import { selectIdentity } from './store/auth';
import { useAppSelector } from './store/store';

function read(key: string): string {
  try {
    return sessionStorage.getItem(key) ?? '';
  } catch {
    return '';
  }
}

function keep(key: string, text: string) {
  try {
    if (text) sessionStorage.setItem(key, text);
    else sessionStorage.removeItem(key);
  } catch (error) {
    // The page still has it.
    console.warn(error);
  }
}

/**
 * A text that somebody is writing, kept in this window until it is sent or emptied: it outlives a failure, a look
 * elsewhere, a reload and signing in again.
 */
export function useDraft(name: string) {
  const { customerId, userId } = useAppSelector(selectIdentity);
  const key = `draft_${customerId}_${userId}_${name}`;
  const [text, setText] = useState(() => read(key));

  function change(next: string) {
    setText(next);
    keep(key, next);
  }
  return [text, change] as const;
}
