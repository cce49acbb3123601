import { FILE_PATIENCE_MS } from '~/core/http/httpClients';
import { defineLoad } from '~/core/requests/defineLoad';
import { traceAdded } from '~/core/requests/findAdded';
import { IN_PASSING, save } from '~/core/requests/saves';
import type { Trace } from '~/core/requests/sendOnce';
import { MAX_TAKE } from '~/data/listConstants';

type Id = string | number;

/**
 * A module in the administration's lists. If the module is only a link to another place, `roundId` is the id
 * of that link.
 */
export interface RoundRow {
  roundId: number;
  trackId: number;
  trackName: string;
  order: number;
  name: string;
  missionType: string;
  status: boolean;
  points: number | null;
  startDate: string;
  endDate: string;
  totalOfActivitiesPerRound: number;
  createdBy?: Id | null;
  createdByName?: string;
  registrationDate?: string;
  updatedBy?: Id | null;
  updatedByName?: string;
  lastUpdateDate?: string;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    roundsAll: ListBody<RoundRow>;
    roundsAll__inList: ListBody<RoundRow>;
    roundsAllAddExisting: ListBody<RoundRow>;
  }
}

interface RoundFilter {
  competitionId?: Id;
  trackId?: Id;
  search?: string;
  /** "active" if left out */
  status?: string;
}

const allRounds = (customerId: Id, { status = 'active', ...filter }: RoundFilter) => ({
  url: `/${customerId}/allRounds`,
  params: { ...filter, status, skip: 0, take: MAX_TAKE },
  shouldUseOfflineData: false,
});

/** Loads modules of every kind, including those that are only links to another place. */
export const loadAllRounds = defineLoad({ entity: 'roundsAll', request: allRounds });
/** Loads the modules for their list, which a search may narrow down. */
export const loadListedRounds = defineLoad({ entity: 'roundsAll__inList', request: allRounds });
/** Loads the modules for the dialog that copies existing modules into a track. */
export const loadAllRoundsAddExisting = defineLoad({ entity: 'roundsAllAddExisting', request: allRounds });

export const isLink = ({ missionType }: Pick<RoundRow, 'missionType'>) => missionType === 'link';
/** A module without a status counts as active. */
export const isActive = ({ status }: Pick<RoundRow, 'status'>) => status !== false;
export const isPlain = ({ missionType }: Pick<RoundRow, 'missionType'>) => missionType === 'nao_recorrente';

/** Writes several ids into one parameter. */
const listOf = (ids: Id[]) => ids.map((id) => `${id},`).join('');

export const deleteRoundsAsync = (customerId: Id, roundIds: Id[], trace?: Trace) =>
  save({ url: `/${customerId}/rounds`, method: 'delete', params: { roundIds: listOf(roundIds) } }, { trace });

export const deleteRoundLinkAsync = (customerId: Id, roundLinkIds: Id[], trace?: Trace) =>
  save(
    {
      url: `/${customerId}/roundsLink/delete`,
      method: 'delete',
      params: { roundLinkIds: listOf(roundLinkIds) },
    },
    { trace },
  );

export const deleteRoundsAttemptsAsync = (customerId: Id, roundIds: Id[]) =>
  save({ url: `/${customerId}/rounds/attempts`, method: 'delete', params: { roundIds: listOf(roundIds) } });

/** Copies each module into each track. */
export function duplicateRoundAsync(customerId: Id, roundIds: Id[], trackIds: Id[]) {
  const params = { trackIds: listOf(trackIds), roundIds: listOf(roundIds) };
  const addition = {
    list: allRounds(customerId, { trackId: trackIds.length === 1 ? trackIds[0] : undefined, status: 'all' }),
    id: 'round_id',
    count: roundIds.length * trackIds.length,
  };
  return save(
    { url: `/${customerId}/rounds/duplicate`, method: 'post', params, timeout: FILE_PATIENCE_MS },
    { trace: traceAdded(addition, params) },
  );
}

export const putRoundOrderAsync = (customerId: Id, roundId: Id, order: number) =>
  save({ url: `/${customerId}/rounds/notRecurrents/${roundId}/order/${order}`, method: 'put' }, IN_PASSING);

/** Grades late attempts again after the end of a module was changed. */
export const reprocessingRoundLateAttemptsAsync = (customerId: Id, roundId: Id, trackId: Id, adminId: Id) =>
  save(
    {
      url: `/${customerId}/rounds/reprocessingLateAttempts/${roundId}`,
      params: { trackId, adminId },
      writes: true,
    },
    { silent: true },
  );
