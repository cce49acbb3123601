import { save } from './http/saves';

type Id = string | number;

/** What was opened or taken along, for the company's reports. */
interface DownloadLogEntry {
  event_type_log_id?: 'accessed' | 'downloaded' | null;
  competition_id?: number;
  track_id?: number;
  description?: string;
}

/** Entity types have codes of two letters, such as "CE" for certificates and "MC" for materials. */
export const postDownloadLogAsync = (
  customerId: Id,
  entityTypeId: string,
  entityId: Id,
  log?: DownloadLogEntry,
) =>
  save(
    {
      url: `/${customerId}/entityDownloadLogs/entityTypes/${entityTypeId}/entities/${entityId}/user`,
      method: 'post',
      data: log,
    },
    { silent: true },
  );
