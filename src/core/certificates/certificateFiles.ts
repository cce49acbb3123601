import { compact } from 'es-toolkit';
import { PATIENCE_MS } from '../http/httpClients';
import { query } from '../http/queries';
import type { AppThunk } from '../store/store';
import { setSubmitting } from '../store/ui';

type Id = string | number;

/** The service draws one after the other, and sends nothing before the last is done. */
const DRAWING_MS = 4000;

/** Certificates of many people in one ZIP file. The caller shows that it is busy, and tells of failures. */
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
 * Draws a certificate into the file store and answers its address. The busy state stays on after a success, until the
 * caller has used the file and ends it.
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
