import { mapAsync } from 'es-toolkit';
import { openWhenKnown } from '~/core/addresses/addresses';
import { exportCertificatesInBatchAsync } from '~/core/certificates/certificateFiles';
import { certificatePrintData } from '~/core/certificates/certificateText';
import {
  certificateAddress,
  getUserCertificateGuid,
  loadUserCertificateAsync,
} from '~/core/certificates/userCertificates';
import { saveFile } from '~/core/files/saveFile';
import { logFailure } from '~/core/log';
import { addNotificationWarning } from '~/core/notifications/notices';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { selectTranslate, translateAsync } from '~/core/translation/translate';
import type { Completer } from './completers';
import { noteOfDownloaded, noteOfOpened, notePrinted, type PrintData } from './printLog';

const sourceOf = ({ course_id }: Completer) => ({ entityTypeId: 'TR', entityId: course_id }) as const;

/** Opens a person's certificate in a new window, which prints it. */
export const printOne =
  (person: Completer): AppThunk<Promise<void>> =>
  async (dispatch) => {
    let guid: string | undefined;
    try {
      await openWhenKnown(async () => {
        guid = await dispatch(getUserCertificateGuid(sourceOf(person), person.user_id));
        return guid && `${certificateAddress(guid)}?print=true`;
      }, 'certificate');
    } catch (error) {
      // The failed request has already shown an error notice.
      return logFailure(error);
    }
    if (guid) return dispatch(notePrinted([noteOfOpened(person)]));
    const text = await dispatch(translateAsync('vyx.admin.CertificatePrint.NoneValid'));
    dispatch(addNotificationWarning(text, person.user_name));
  };

/**
 * Number of certificates to load at the same time. Browsers send only a few requests at once to one service.
 */
const AT_ONCE = 10;
/**
 * Printing this many certificates or more is not logged, because each certificate needs a request of its own.
 */
const MOST_NOTED = 1000;

/** The result for one person: a valid certificate, none, or an error. */
interface Sheet {
  person: Completer;
  data?: PrintData;
  error?: unknown;
}

interface Printing {
  signal: AbortSignal;
  /** called with the number of certificates read so far */
  onRead: (count: number) => void;
}

/** People who are missing from the file. */
export interface Missing {
  unread: Completer[];
  withoutValid: Completer[];
}

const readSheet =
  (person: Completer): AppThunk<Promise<Sheet>> =>
  async (dispatch, getState) => {
    const silent = { silent: true };
    try {
      const guid = await dispatch(getUserCertificateGuid(sourceOf(person), person.user_id, silent));
      const record = guid && (await dispatch(loadUserCertificateAsync(guid, silent)));
      return { person, data: record ? certificatePrintData(record, selectTranslate(getState())) : undefined };
    } catch (error) {
      return { person, error };
    }
  };

/**
 * Saves the certificates of many people in one file. Resolves to the people who are missing from it; rejects
 * if no certificate could be read.
 */
export const printAll =
  (people: Completer[], { signal, onRead }: Printing): AppThunk<Promise<Missing>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    // Wait until the texts on the certificates have loaded.
    await dispatch(translateAsync('vyx.admin.CertificateView.LblStatusActive'));
    let count = 0;
    async function read(person: Completer) {
      signal.throwIfAborted();
      const sheet = await dispatch(readSheet(person));
      count += 1;
      if (!signal.aborted) onRead(count);
      return sheet;
    }
    const sheets = await mapAsync(people, read, { concurrency: AT_ONCE });
    signal.throwIfAborted();

    const printed = sheets.flatMap(({ person, data }) => (data ? [{ person, data }] : []));
    const failed = sheets.filter(({ error }) => error);
    if (!printed.length && failed.length) throw failed[0]?.error;
    if (printed.length) {
      const entries = printed.map(({ data }) => data);
      saveFile(
        await dispatch(exportCertificatesInBatchAsync(entries, customerId, { signal })),
        'certificates.zip',
      );
      if (people.length < MOST_NOTED) {
        void dispatch(notePrinted(printed.map(({ person, data }) => noteOfDownloaded(person, data))));
      }
    }
    return {
      unread: failed.map(({ person }) => person),
      withoutValid: sheets.filter(({ data, error }) => !data && !error).map(({ person }) => person),
    };
  };
