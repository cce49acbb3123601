import { compact } from 'es-toolkit';
import { PATIENCE_MS } from '../http/httpClients';
import { query } from '../http/queries';
import type { AppThunk } from '../store/store';
import { setSubmitting } from '../store/ui';

type Id = string | number;

/** Time limit for each certificate. The service draws them one by one and responds after the last one. */
const DRAWING_MS = 4000;

/**
 * Downloads the certificates of many people as one ZIP file. The caller shows the busy state and failures.
 */
export const exportCertificatesInBatchAsync = (
  certificates: (object | null | undefined)[],
  customerId: Id,
  { toPdf = false, signal }: { toPdf?: boolean; signal?: AbortSignal } = {},
) =>
  query<Blob>(
    {
      url: `/${customerId}/certificates/exportCertificateInBatch`,
      method: 'post',
      params: { toPdf },
      data: compact(certificates),
      responseType: 'blob',
      timeout: PATIENCE_MS + certificates.length * DRAWING_MS,
      signal,
    },
    { silent: true },
  );

/**
 * Stores a certificate as a file and returns its address. After a success, the caller must end the busy
 * state.
 */
export const postSaveCertificateToS3 =
  (
    customerId: Id,
    certificate: object,
    fileExtension: 'pdf' | 'image',
  ): AppThunk<Promise<{ result: { certificate_url: string } }>> =>
  (dispatch) => {
    dispatch(setSubmitting(true));
    return dispatch(
      query({
        url: `/${customerId}/certificates/saveCertificateToPdf`,
        method: 'post',
        params: { fileExtension },
        data: certificate,
      }),
    );
  };
