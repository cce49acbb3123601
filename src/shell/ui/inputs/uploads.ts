import { useSyncExternalStore } from 'react';
import { signOutCount } from '~/core/session/logout';
import { changeSignal } from '~/core/store/changeSignal';

interface Upload {
  file?: File | null;
  /** sent share of the file, while uploading */
  share?: number;
  /** message after a failed upload */
  failure?: string;
  isStored?: boolean;
}

const NOTHING: Upload = {};

/** Kept outside the components, because people may leave the page during a long upload. */
const uploads = new Map<string, Upload>();
const { subscribe, tell } = changeSignal();

/**
 * The number of sign-outs is part of the key, so that the next person sees no uploads of the previous one.
 */
const keyOf = (place: string) => `${signOutCount()} ${place}`;

/**
 * Returns a function that stores the upload's state for the current person, even after they have signed out.
 */
export function uploadRecorder(place: string) {
  const key = keyOf(place);
  return (upload: Upload) => {
    uploads.set(key, upload);
    tell();
  };
}

export const forgetUpload = (place: string) => {
  uploads.delete(keyOf(place));
};

/** Forgets that a file was stored at `place`, unless another one is being sent there. */
export function forgetStored(place: string) {
  if (uploads.get(keyOf(place))?.isStored) forgetUpload(place);
}

export const useUploadAt = (place: string) =>
  useSyncExternalStore(subscribe, () => uploads.get(keyOf(place)) ?? NOTHING);

const isSending = ({ share }: Upload) => share !== undefined;

/** Whether the signed-in person's files are being uploaded from a `place` that begins with `start`. */
export const isUploading = (start = '') =>
  [...uploads].some(([key, upload]) => isSending(upload) && key.startsWith(keyOf(start)));

/** Resolves when all uploads whose `place` begins with `start` have ended, such as those of one attempt. */
export const uploadsOver = (start: string) =>
  new Promise<void>((resolve) => {
    const look = () => {
      if (isUploading(start)) return;
      stopLooking();
      resolve();
    };
    const stopLooking = subscribe(look);
    look();
  });
