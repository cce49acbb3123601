import type { SaveNotices } from '~/core/requests/saves';
import type { SaveContext } from '../kit/editors/saveRecordOf';
import { postRoundLinkAsync, putRoundLinkAsync, type RoundLinkRecord } from './roundRecords';
import type { RoundValues } from './roundValues';

/** Converts the form's values into the record of a module that is only a link to another place. */
const linkOf = (round: RoundValues & { customerId: string }): RoundLinkRecord => ({
  customer_id: round.customerId,
  name: round.name,
  track_id: round.track_id,
  status: round.status ?? true,
  visible: round.visible ?? true,
  type: round.link_type_selected as RoundLinkRecord['type'],
  competition_url_id: round.competition_url_id ?? 0,
  track_url_id: round.track_url_id ?? undefined,
  round_url_id: round.round_url_id ?? undefined,
  order: round.order ?? 1,
  background: round.thumbnail ?? '',
});

/**
 * Saves a module that is only a link to another place. Returns `undefined` for all other modules, which their
 * editor saves by its usual request.
 */
export function storeLink(
  record: object & { customerId: string },
  { is_link_module_type, round_id }: RoundValues,
  _: SaveContext,
  notices: SaveNotices,
) {
  if (!is_link_module_type) return;
  const link = linkOf(record as RoundValues & { customerId: string });
  return round_id ? putRoundLinkAsync(round_id, link, notices) : postRoundLinkAsync(link, notices);
}
