/*
 * Turns printed certificates into entries of the download log. The two noteOf functions only put
 * the text together; notePrinted sends it, after templateOf has found the template id under which
 * the entries are filed. That id is looked up once, from the first note, so all notes of one call
 * must belong to the same track.
 */
import { mapAsync } from 'es-toolkit';
import type { certificatePrintData } from '~/core/certificates/certificateText';
import { postAdminDownloadLogAsync } from '~/core/files/downloadLogs';
import { sameId } from '~/core/legacy';
import { logFailure } from '~/core/log';
import { query } from '~/core/requests/queries';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { serviceDateTime } from '~/core/time/dates';
import { tracksRequest } from '../../kit/choices/choices';
import type { Completer } from './completers';

export type PrintData = ReturnType<typeof certificatePrintData>;

/**
 * The event is sent as the entry's type, and the lines are joined by line breaks into its
 * description.
 */
interface Note {
  person: Completer;
  event: 'accessed' | 'downloaded';
  lines: string[];
}

/** The log entry for a certificate opened in a window. The company's reports use this log. */
export const noteOfOpened = (person: Completer): Note => ({
  person,
  event: 'accessed',
  lines: [
    `UserId: ${person.user_id}; UserName: ${person.user_name}; UserLogin: ${person.user_login};`,
    `CourseId: ${person.course_id}; CourseName: ${person.course_name}; EntityTypeId: ${person.entity_type_id}`,
    `FirstStartDate: ${serviceDateTime(person.first_start_date)};`,
    `FinalizationDate: ${serviceDateTime(person.finalization_date)};`,
    `Progress: ${person.progress}; Score: ${person.score};`,
  ],
});

/** The log entry for a certificate saved in a file with others. */
export const noteOfDownloaded = (person: Completer, data: PrintData): Note => ({
  person,
  event: 'downloaded',
  lines: [
    `UserName: ${data.user_name ?? ''}; Description: ${data.description ?? ''};`,
    `Url: ${data.url}; BackgroundUrl: ${data.backgroundUrl ?? ''}; CertificateText: ${data.certificateText};`,
    `VerseBackgroundUrl: ${data.verse_background_url ?? ''}; CertificateContent: ${data.certificateContent};`,
  ],
});

/** Id of the track's certificate template, which the reports need. */
const templateOf =
  ({ competition_id, course_id }: Completer): AppThunk<Promise<number | null | undefined>> =>
  async (dispatch, getState) => {
    const { url, params } = tracksRequest(competition_id);
    const { customerId } = selectIdentity(getState());
    // An answer without results counts as an empty list, so the template id is then undefined,
    // just as for a track that is not found.
    const { results = [] } = await dispatch(
      query<{ results?: { track_id: number; certificate_id?: number | null }[] }>(
        { url: `/${customerId}/${url}`, params },
        { silent: true },
      ),
    );
    return results.find(({ track_id }) => sameId(track_id, course_id))?.certificate_id;
  };

/**
 * Number of log entries to send at the same time. With 12 notes, five requests start at once, and
 * each one that finishes makes room for the next.
 */
const AT_ONCE = 5;

/**
 * Logs printed certificates in the background. Failures are not shown, since the certificates are printed all
 * the same.
 */
export const notePrinted =
  (notes: Note[]): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    // An empty list leaves this undefined, and the function then ends without sending a request.
    const [first] = notes;
    try {
      const templateId = first && (await dispatch(templateOf(first.person)));
      // Entries are filed under the template's id, so a track without one gets no entries.
      if (!templateId) return;
      const post = async ({ person, event, lines }: Note) => {
        const entry = {
          event_type_log_id: event,
          competition_id: Number(person.competition_id),
          track_id: Number(person.course_id),
          description: `REQUEST PARAMS ${lines.join('\n')}`,
        };
        // Failures are caught for each entry, because a rejection would make mapAsync reject as a
        // whole and leave this function before the remaining entries are done.
        await dispatch(postAdminDownloadLogAsync(customerId, 'CE', templateId, person.user_id, entry)).catch(
          logFailure,
        );
      };
      await mapAsync(notes, post, { concurrency: AT_ONCE });
    } catch (error) {
      // A failed search for the template ends here, and then none of the notes is sent. Callers
      // can leave the promise without a handler, as printAll does.
      logFailure(error);
    }
  };
