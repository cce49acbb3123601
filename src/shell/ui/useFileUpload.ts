import { useEffect, useId, useSyncExternalStore } from 'react';
import { type UploadPurpose, uploadFile } from '~/core/files/uploadFile';
import { failureMessages } from '~/core/http/failureMessages';
import { signOutCount } from '~/core/session/logout';
import { useAppDispatch } from '~/core/store/store';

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

function put(key: string, upload: Upload) {
  uploads.set(key, upload);
  for (const tell of listeners) tell();
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/** Whoever signs in next at this device starts afresh. */
const keyOf = (place: string) => `${signOutCount()} ${place}`;

/** What has become of the file that somebody chose at this place. */
export const useUploadAt = (place: string) =>
  useSyncExternalStore(subscribe, () => uploads.get(keyOf(place)) ?? NOTHING);

/** A file to be chosen and sent. Without a place of its own it is forgotten with the control. */
export function useFileUpload(ownPlace: string | undefined, onStored?: (fileName: string) => void) {
  const dispatch = useAppDispatch();
  const id = useId();
  const place = ownPlace ?? id;
  useEffect(() => () => void uploads.delete(keyOf(id)), [id]);

  async function send(file: File, purpose: UploadPurpose) {
    const key = keyOf(place);
    put(key, { file, share: 0 });
    try {
      await dispatch(uploadFile(file, purpose, (share) => put(key, { file, share })));
    } catch (error) {
      const messages = await dispatch(failureMessages(error, 'vyx.activ.upload.cantsendfile'));
      return put(key, { file, failure: messages.join(' ') });
    }
    put(key, { isStored: true });
    onStored?.(file.name);
  }
  return { ...useUploadAt(place), choose: (file: File | null) => put(keyOf(place), { file }), send };
}
