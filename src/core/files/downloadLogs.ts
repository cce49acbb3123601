import { query } from '../requests/queries';
import { save } from '../requests/saves';

type Id = string | number;

/** An entry in the company's reports: somebody has opened or downloaded a file. */
interface DownloadLogEntry {
  event_type_log_id?: 'accessed' | 'downloaded' | null;
  competition_id?: number;
  track_id?: number;
  description?: string | null;
  /** owner of the file, if an administrator opens it */
  user_id?: number;
}

/** The entity type is a code of two letters, such as "CE" for certificates and "MC" for materials. */
const logAddress = (customerId: Id, entityTypeId: string, entityId: Id) =>
  `/${customerId}/entityDownloadLogs/entityTypes/${entityTypeId}/entities/${entityId}`;

const post = (url: string, data?: DownloadLogEntry) => save({ url, method: 'post', data }, { silent: true });

export const postDownloadLogAsync = (
  customerId: Id,
  entityTypeId: string,
  entityId: Id,
  log?: DownloadLogEntry,
) => post(`${logAddress(customerId, entityTypeId, entityId)}/user`, log);

/**
 * Logs that an administrator has opened another person's file. Failures show no notice, because the file is
 * open already.
 */
export const postAdminDownloadLogAsync = (
  customerId: Id,
  entityTypeId: string,
  entityId: Id,
  userId: Id,
  log?: DownloadLogEntry,
) =>
  query(
    {
      url: `${logAddress(customerId, entityTypeId, entityId)}/admin`,
      method: 'post',
      data: { user_id: Number(userId), ...log },
    },
    { silent: true },
  );
