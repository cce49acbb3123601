import { useSyncExternalStore } from 'react';
import { signOutCount } from '~/core/session/logout';

interface Upload {
  file?: File | null;
  /** how much of it is sent, while it is */
  share?: number;
  /** why it could not be sent */
  failure?: string;
  isStored?: boolean;
}

const NOTHING: Upload = {};

/** Outside the controls, since a large file is on its way for longer than people look at it. */
const uploads = new Map<string, Upload>();
const listeners = new Set<() => void>();

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/** The next person at this device starts without uploads. */
const keyOf = (place: string) => `${signOutCount()} ${place}`;

/** Records the state of the file at this place, for the person who chose it. */
export function uploadRecorder(place: string) {
  const key = keyOf(place);
  return (upload: Upload) => {
    uploads.set(key, upload);
    for (const tell of listeners) tell();
  };
}

export const forgetUpload = (place: string) => {
  uploads.delete(keyOf(place));
};

/** The state of the file chosen at this place. */
export const useUploadAt = (place: string) =>
  useSyncExternalStore(subscribe, () => uploads.get(keyOf(place)) ?? NOTHING);

/** Settles when no file is on its way any more to a place whose name begins so. */
export const uploadsOver = (start: string) =>
  new Promise<void>((resolve) => {
    const isSending = ([key, { share }]: [string, Upload]) =>
      share !== undefined && key.startsWith(keyOf(start));
    const look = () => {
      if ([...uploads].some(isSending)) return;
      stopLooking();
      resolve();
    };
    const stopLooking = subscribe(look);
    look();
  });
