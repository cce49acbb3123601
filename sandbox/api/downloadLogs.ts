/*
 * Appends downloads to `instance.download_logs`. People log their own downloads, and
 * administrators log those of a person whom `personInReach` returns; both routes share `log`.
 */
import { type Call, Created, type Family } from '../kit/family';
import type { DownloadLog } from '../world/downloadLogs';
import { personInReach } from '../world/reach';

function log(call: Call, user_id: number) {
  const { instance, param, clock, body } = call;
  // The values set here follow the request's fields, so a request can't choose the entity, the
  // person or the time itself.
  instance.download_logs.push({
    ...body<Partial<DownloadLog>>(),
    entity_type_id: param('entityTypeId'),
    entity_id: param('entityId'),
    user_id,
    logged_at: clock.now().toISOString(),
  });
  return new Created();
}

const ENTITY = 'POST /api/:customerId/entityDownloadLogs/entityTypes/:entityTypeId/entities/:entityId';

export const downloadLogs: Family = {
  people: { [`${ENTITY}/user`]: (call) => log(call, call.person.user_id) },
  administrators: {
    [`${ENTITY}/admin`]: (call) => {
      const { user_id = 0 } = call.body<{ user_id?: number }>();
      return log(call, personInReach(call, user_id, 'user/edit', 'certificate/print').user_id);
    },
  },
};
