import { compact } from 'es-toolkit';
import type { RequestConfig } from '../http/httpClients';
import { query } from '../http/queries';
import type { AppThunk } from '../store/store';
import { setSubmitting } from '../store/ui';

type Id = string | number;

/** The busy state stays on after a success, until the caller has used the file and ends it. */
const makeFile =
  <Body>(request: RequestConfig): AppThunk<Promise<Body>> =>
  (dispatch) => {
    dispatch(setSubmitting(true));
    return dispatch(query<Body>({ ...request, method: 'post' }));
  };

/** Certificates of many people in one ZIP file. */
export const exportCertificatesInBatchAsync = (
  certificates: (object | null | undefined)[],
  customerId: Id,
  toPdf = false,
) =>
  makeFile<Blob>({
    url: `/${customerId}/certificates/exportCertificateInBatch`,
    params: { toPdf },
    data: compact(certificates),
    responseType: 'blob',
  });

/** Draws a certificate into the file store and answers its address. */
export const postSaveCertificateToS3 = (
  customerId: Id,
  certificate: object,
  fileExtension: 'pdf' | 'image',
) =>
  makeFile<{ result: { certificate_url: string } }>({
    url: `/${customerId}/certificates/saveCertificateToPdf`,
    params: { fileExtension },
    data: certificate,
  });
