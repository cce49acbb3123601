import { openWhenKnown } from '../addresses/addresses';
import { nativeShell } from '../device/nativeShell';
import { fileNameOf } from '../files/fileNames';
import { fileToDataUrl } from '../files/readFile';
import { fetchFileViaProxy } from '../files/remoteFiles';
import { saveFile } from '../files/saveFile';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { setSubmitting } from '../store/ui';
import { selectTranslate, translateAsync } from '../translation/translate';
import { postSaveCertificateToS3 } from './certificateFiles';
import { certificatePrintData } from './certificateText';
import {
  type CertificateSource,
  findCertificateGuid,
  getUserCertificateUrl,
  loadUserCertificateAsync,
  type UserCertificateDetail,
} from './userCertificates';

/** Opens the learner's certificate in a new window, which prints it. */
export const printCertificate =
  (source: CertificateSource): AppThunk<Promise<void>> =>
  (dispatch) =>
    openWhenKnown(async () => {
      const address = await dispatch(getUserCertificateUrl(source));
      return address && `${address}?print=true`;
    });

interface CertificateFile {
  record: UserCertificateDetail;
  /** address of the stored file */
  address: string;
}

/** Lets the service create a file from a certificate. Undefined if there is no such certificate. */
export const drawCertificate =
  (guid: string, kind: 'pdf' | 'image'): AppThunk<Promise<CertificateFile | undefined>> =>
  async (dispatch, getState) => {
    const record = await dispatch(loadUserCertificateAsync(guid));
    if (!record) return;
    // Waits until the translations are loaded, because the certificate is printed with translated texts.
    await dispatch(translateAsync('vyx.admin.CertificateView.LblStatusActive'));
    const { customerId } = selectIdentity(getState());
    const data = certificatePrintData(record, selectTranslate(getState()));
    const { result } = await dispatch(postSaveCertificateToS3(customerId, data, kind));
    dispatch(setSubmitting(false));
    return { record, address: result.certificate_url };
  };

/** Creates a file from the certificate for a track, module or activity. */
export const makeCertificateFile =
  (source: CertificateSource, kind: 'pdf' | 'image'): AppThunk<Promise<CertificateFile | undefined>> =>
  async (dispatch) => {
    const guid = await dispatch(findCertificateGuid(source));
    return guid ? dispatch(drawCertificate(guid, kind)) : undefined;
  };

const FOLDER = 'Documents';

/** Saves the certificate on the device and returns its file name. */
const keepOnDevice =
  (source: CertificateSource): AppThunk<Promise<string | undefined>> =>
  async (dispatch) => {
    const made = await dispatch(makeCertificateFile(source, 'pdf'));
    if (!made) return;
    const name = fileNameOf(made.address);
    const file = await fetchFileViaProxy(made.address);
    const shell = nativeShell();
    if (!shell) saveFile(file, name);
    else await shell.files.write(name, FOLDER, (await fileToDataUrl(file)).split(',')[1] ?? '');
    return name;
  };

/** Downloads the learner's certificate. Returns false if there is none. */
export const downloadCertificate =
  (source: CertificateSource): AppThunk<Promise<boolean>> =>
  async (dispatch) =>
    (await dispatch(keepOnDevice(source))) !== undefined;

/** Offers the certificate to other applications on the device. */
export const shareCertificate =
  (source: CertificateSource): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const name = await dispatch(keepOnDevice(source));
    if (name) await nativeShell()?.share(`Certificate_${name}`, name, FOLDER);
  };
