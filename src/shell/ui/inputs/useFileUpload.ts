import { useEffect, useId } from 'react';
import { type UploadPurpose, uploadFile } from '~/core/files/uploadFile';
import { failureMessages } from '~/core/requests/failureMessages';
import { useAppDispatch } from '~/core/store/store';
import { runningTime } from '~/core/time/runningTime';
import { forgetUpload, uploadRecorder, useUploadAt } from './uploads';

/** Called with the stored file's name and the time when its upload started, in milliseconds since 1970. */
export type FileStored = (fileName: string, sentAt: number) => void;

interface UploadEvents {
  /** called before the file is sent; without true, the file is only kept */
  isWanted?: () => Promise<boolean>;
  onStored?: FileStored;
}

/** A file to choose and upload. With `ownPlace`, it stays available when people leave the page and return. */
export function useFileUpload(ownPlace: string | undefined, { isWanted, onStored }: UploadEvents) {
  const dispatch = useAppDispatch();
  const id = useId();
  const place = ownPlace ?? id;
  useEffect(() => () => forgetUpload(id), [id]);

  async function send(file: File, purpose: UploadPurpose) {
    const record = uploadRecorder(place);
    const sentAt = runningTime();
    record({ file, share: 0 });
    if (isWanted && !(await isWanted())) return record({ file });
    try {
      await dispatch(uploadFile(file, purpose, (share) => record({ file, share })));
    } catch (error) {
      const messages = await dispatch(failureMessages(error, 'vyx.activ.upload.cantsendfile'));
      return record({ file, failure: messages.join(' ') });
    }
    record({ isStored: true });
    onStored?.(file.name, sentAt);
  }
  return { ...useUploadAt(place), choose: (file: File | null) => uploadRecorder(place)({ file }), send };
}
