import { compact } from 'es-toolkit';
import { PATIENCE_MS } from '../http/httpClients';
import { query } from '../requests/queries';
import type { AppThunk } from '../store/store';
import { setSubmitting } from '../store/ui';

type Id = string | number;

/** Time limit for each certificate. The service draws them one by one and responds after the last one. */
const DRAWING_MS = 4000;

/**
 * Downloads the certificates of many people as one ZIP file. Shows neither a spinner nor error messages,
 * because the calling screen shows its own.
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
 * Stores a certificate as a file and returns its address. The spinner stays after a success, so the caller
 * must end it with `setSubmitting(false)`.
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
