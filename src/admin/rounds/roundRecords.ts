import { query } from '~/core/http/queries';
import { type SaveNotices, save, saveRecord } from '~/core/http/saves';
import type { ResultBody } from '~/core/store/entityBodies';
import type { AppThunk } from '~/core/store/store';
import { changeStored } from '../kit/changeStored';
import { defineRecordLoad } from '../kit/editors/useRecordLoads';

type Id = string | number;

/** A module as its editors save it; whatever else it was loaded with travels back with it. */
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
 * A module has one of five kinds, each with an address of its own. Opening one asks all five, four of which have no
 * record of it.
 */
export const ROUND_KINDS = {
  notRecurrents: { entity: 'roundNotRecurrent', path: 'rounds/notRecurrents' },
  recurrents: { entity: 'roundRecurrent', path: 'rounds/recurrents' },
  acknowledgements: { entity: 'roundAcknowledgements', path: 'rounds/acknowledgements' },
  feedbacks: { entity: 'roundFeedbacks', path: 'rounds/feedbacks' },
  link: { entity: 'roundLink', path: 'roundsLink' },
} as const;

/** Kinds whose records are alike; saving a module under another one turns it into that. */
type PlayedKind = Exclude<keyof typeof ROUND_KINDS, 'link'>;

export const loadRoundNotRecurrent = defineRecordLoad('roundNotRecurrent', ROUND_KINDS.notRecurrents.path);
export const loadRoundRecurrent = defineRecordLoad('roundRecurrent', ROUND_KINDS.recurrents.path);
export const loadRoundAcknowledgement = defineRecordLoad(
  'roundAcknowledgements',
  ROUND_KINDS.acknowledgements.path,
);
export const loadRoundFeedback = defineRecordLoad('roundFeedbacks', ROUND_KINDS.feedbacks.path);
export const loadRoundLink = defineRecordLoad('roundLink', ROUND_KINDS.link.path);

/** Loads a module beside the store, without a notice. */
export const queryRound = (kind: PlayedKind, customerId: Id, roundId: Id) =>
  query<{ result?: RoundRecord }>({ url: `/${customerId}/${ROUND_KINDS[kind].path}/${roundId}` });

/** Creates a module, which is a plain one, or updates it. */
export const postOrPutRoundNotRecurrentAsync = (round: RoundRecord, notices?: SaveNotices) =>
  saveRecord<{ round_id: number }>(
    `/${round.customerId}/${ROUND_KINDS.notRecurrents.path}`,
    round.round_id,
    round,
    notices,
  );

/** Saves a module of any kind, or turns it into that kind. */
export const putRound = (kind: PlayedKind, round: RoundRecord & { round_id: number }, silent = false) =>
  saveRecord(`/${round.customerId}/${ROUND_KINDS[kind].path}`, round.round_id, round, { silent });

const PLAYED_KINDS = ['notRecurrents', 'recurrents', 'acknowledgements', 'feedbacks'] as const;

/**
 * Changes fields of a module as it is stored by now, and makes it one of this kind if it is another. One that is of the
 * kind already stays as it is where there is nothing to change.
 */
export const changeRound =
  (
    kind: PlayedKind,
    customerId: string,
    roundId: Id,
    change: (round: RoundRecord) => Partial<RoundRecord> | undefined = () => undefined,
  ): AppThunk<Promise<void>> =>
  async (dispatch) => {
    // Only the address of its own kind has its record.
    for (const stored of new Set([kind, ...PLAYED_KINDS])) {
      const { result } = await dispatch(queryRound(stored, customerId, roundId));
      if (!result) continue;
      const changes = change(result);
      const id = Number(roundId);
      // The service knows the module by both names.
      const round = { ...result, ...changes, customerId, round_id: id, roundId: id };
      if (changes || stored !== kind) await dispatch(putRound(kind, round, true));
      return;
    }
  };

export const postRoundLinkAsync = (link: RoundLinkRecord, notices: SaveNotices) =>
  save({ url: `/${link.customer_id}/roundsLink`, method: 'post', data: link }, notices);

export const putRoundLinkAsync = (roundId: Id, link: RoundLinkRecord, notices: SaveNotices) =>
  save({ url: `/${link.customer_id}/roundsLink/update/${roundId}`, method: 'put', data: link }, notices);

/** Gives a link another place; its record is saved whole. */
export const moveRoundLink = (customer_id: string, roundId: Id, order: number) =>
  changeStored({
    load: loadRoundLink(customer_id, roundId),
    find: ({ result }: ResultBody<RoundLinkRecord>) => result,
    change: () => ({ customer_id, order }),
    save: (link) => putRoundLinkAsync(roundId, link, { silent: true }),
  });
