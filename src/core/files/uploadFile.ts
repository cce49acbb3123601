import { FILE_PATIENCE_MS, webServiceRequest } from '../http/httpClients';
import type { AppThunk } from '../store/store';

/** Fields that tell the service what an upload belongs to. */
export type UploadPurpose = Record<string, string | number | undefined>;

/** Uploads a file. Any successful response means that the file is stored, whatever its body says. */
export const uploadFile =
  (file: File, purpose: UploadPurpose, onProgress: (share: number) => void): AppThunk<Promise<void>> =>
  async (_, getState) => {
    const data = new FormData();
    data.set('file', file, file.name);
    await webServiceRequest(
      {
        url: '/fileUpload/FileUploader.ashx',
        method: 'post',
        params: { ...purpose, time: 0, xmlData: 0, returnFormat: 'json' },
        data,
        onUploadProgress: onProgress,
        fileTimeout: FILE_PATIENCE_MS,
      },
      getState,
    );
  };
