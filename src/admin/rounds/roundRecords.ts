import { query } from '~/core/requests/queries';
import { type SaveNotices, save, saveRecord } from '~/core/requests/saves';
import type { ResultBody } from '~/core/store/entityBodies';
import type { AppThunk } from '~/core/store/store';
import { changeStored } from '../kit/changeStored';
import { defineRecordLoad } from '../kit/editors/useRecordLoads';

type Id = string | number;

/** A module as its editors save it. Fields unknown to the editors are sent back unchanged. */
export interface RoundRecord {
  round_id?: number;
  track_id: number;
  customerId: string;
  name: string;
  [field: string]: unknown;
}

/** A module that leads to another environment, track or module. */
export interface RoundLinkRecord {
  id?: number;
  customer_id: string;
  name: string;
  track_id: number;
  status: boolean;
  visible: boolean;
  type: 'competition' | 'track' | 'round';
  competition_url_id: number;
  track_url_id?: number;
  round_url_id?: number;
  order: number;
  background: string;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    roundNotRecurrent: ResultBody<RoundRecord>;
    roundRecurrent: ResultBody<RoundRecord>;
    roundAcknowledgements: ResultBody<RoundRecord>;
    roundFeedbacks: ResultBody<RoundRecord>;
    roundLink: ResultBody<RoundLinkRecord>;
  }
}

/**
 * Kinds of modules, each with a service address of its own. Only the address of a module's own kind returns
 * its record.
 */
export const ROUND_KINDS = {
  notRecurrents: { entity: 'roundNotRecurrent', path: 'rounds/notRecurrents' },
  recurrents: { entity: 'roundRecurrent', path: 'rounds/recurrents' },
  acknowledgements: { entity: 'roundAcknowledgements', path: 'rounds/acknowledgements' },
  feedbacks: { entity: 'roundFeedbacks', path: 'rounds/feedbacks' },
  link: { entity: 'roundLink', path: 'roundsLink' },
} as const;

/**
 * Kinds of modules whose records have the same format, so that a module can be converted from one kind to
 * another.
 */
type PlayedKind = Exclude<keyof typeof ROUND_KINDS, 'link'>;

export const loadRoundNotRecurrent = defineRecordLoad('roundNotRecurrent', ROUND_KINDS.notRecurrents.path);
export const loadRoundRecurrent = defineRecordLoad('roundRecurrent', ROUND_KINDS.recurrents.path);
export const loadRoundAcknowledgement = defineRecordLoad(
  'roundAcknowledgements',
  ROUND_KINDS.acknowledgements.path,
);
export const loadRoundFeedback = defineRecordLoad('roundFeedbacks', ROUND_KINDS.feedbacks.path);
export const loadRoundLink = defineRecordLoad('roundLink', ROUND_KINDS.link.path);

/** Loads a module without changing the store. */
export const queryRound = (kind: PlayedKind, customerId: Id, roundId: Id) =>
  query<{ result?: RoundRecord }>({ url: `/${customerId}/${ROUND_KINDS[kind].path}/${roundId}` });

/** Creates or updates a module with ordinary activities. */
export const postOrPutRoundNotRecurrentAsync = (round: RoundRecord, notices?: SaveNotices) =>
  saveRecord<{ round_id: number }>(
    `/${round.customerId}/${ROUND_KINDS.notRecurrents.path}`,
    round.round_id,
    round,
    notices,
  );

/** Saves a module as `kind`. The service converts a module that had another kind. */
const putRound = (kind: PlayedKind, round: RoundRecord & { round_id: number }, silent = false) =>
  saveRecord(`/${round.customerId}/${ROUND_KINDS[kind].path}`, round.round_id, round, { silent });

const PLAYED_KINDS = ['notRecurrents', 'recurrents', 'acknowledgements', 'feedbacks'] as const;

/**
 * Changes fields of a stored module and, if necessary, the module's kind. If nothing would change, the module
 * is not saved.
 */
export const changeRound =
  (
    kind: PlayedKind,
    customerId: string,
    roundId: Id,
    change: (round: RoundRecord) => Partial<RoundRecord> | undefined = () => undefined,
  ): AppThunk<Promise<void>> =>
  async (dispatch) => {
    // Each kind of module has its own address, which returns only modules of that kind, so try all kinds.
    for (const stored of new Set([kind, ...PLAYED_KINDS])) {
      const { result } = await dispatch(queryRound(stored, customerId, roundId));
      if (!result) continue;
      const changes = change(result);
      const id = Number(roundId);
      // The service expects the id under both names.
      const round = { ...result, ...changes, customerId, round_id: id, roundId: id };
      if (changes || stored !== kind) await dispatch(putRound(kind, round, true));
      return;
    }
  };

export const postRoundLinkAsync = (link: RoundLinkRecord, notices: SaveNotices) =>
  save({ url: `/${link.customer_id}/roundsLink`, method: 'post', data: link }, notices);

export const putRoundLinkAsync = (roundId: Id, link: RoundLinkRecord, notices: SaveNotices) =>
  save({ url: `/${link.customer_id}/roundsLink/update/${roundId}`, method: 'put', data: link }, notices);

/**
 * Moves a link to another place in its track's list of modules. The service only accepts complete records.
 */
export const moveRoundLink = (customer_id: string, roundId: Id, order: number) =>
  changeStored({
    load: loadRoundLink(customer_id, roundId),
    find: ({ result }: ResultBody<RoundLinkRecord>) => result,
    change: () => ({ customer_id, order }),
    save: (link) => putRoundLinkAsync(roundId, link, { silent: true }),
  });
