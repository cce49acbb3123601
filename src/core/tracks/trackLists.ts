import { defineLoad } from '../loads/defineLoad';
import { clearEntity } from '../store/entities';

type Id = string | number;

/** A track in the lists of the REST API. */
export interface TrackRow {
  trackId: number;
  description: string;
  order: number;
  /** true when active */
  status: boolean;
  typeId: string;
  allowThumbnail?: boolean;
  isMain?: boolean;
  competitionId: number;
  competitionName: string;
  certificateViewRule?: 'all_rounds_completed' | 'all_rounds_approved';
  enableTrackCertificate?: boolean;
  expandListHeight?: boolean;
  expandListWidth?: boolean;
  showCompetitionNameOnTrackTitle?: boolean;
}

/** A module of somebody's track, with the track's own fields repeated. */
interface UserTrackRow extends TrackRow {
  roundId: number;
  statusId: string;
  gameTrackProfile?: string;
  trackExpirationDate?: string | null;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    tracks: ListBody<TrackRow>;
    tracks__all: ListBody<TrackRow>;
    tracksTemplates__all: ListBody<TrackRow>;
    tracks__homemain: ListBody<UserTrackRow>;
  }
}

/** One environment's tracks; the component is named in error reports. */
export const loadTracks = defineLoad({
  entity: 'tracks',
  failureReport: 'Erro no tracksAction /tracks/v2 Error: ',
  request: (
    customerId: Id,
    competitionId: Id,
    skip: number,
    take: number,
    search?: string,
    status?: string,
    competitionStatus?: string,
    _component?: string,
  ) => ({
    url: `/${customerId}/tracks/v2`,
    params: {
      competitionId,
      skip,
      take,
      search: search ?? '',
      status: status ?? 'active',
      competitionStatus: competitionStatus ?? 'all',
    },
  }),
});

export const clearTracks = () => clearEntity('tracks');

/** The tracks of every environment. */
export const loadAllValidTracks = defineLoad({
  entity: 'tracks__all',
  request: (customerId: Id, skip: number, take: number, status?: string, competitionStatus?: string) => ({
    url: `/${customerId}/tracks/v2`,
    params: { skip, take, status: status ?? 'active', competitionStatus: competitionStatus ?? 'active' },
  }),
});

/** Ready-made tracks of the catalogue that all companies share. */
export const loadAllTemplateTracks = defineLoad({
  entity: 'tracksTemplates__all',
  request: (customerId: Id, skip: number, take: number) => ({
    url: `/${customerId}/tracks/templates`,
    params: { skip, take },
  }),
});

/** Somebody's tracks in all their environments. */
export const loadAllTracksByUser = defineLoad({
  entity: 'tracks__homemain',
  failureReport: 'Erro no tracksAction /tracks/allTracksByUser Error: ',
  request: (customerId: Id, userId: Id, _component?: string) => ({
    url: `/${customerId}/tracks/allTracksByUser`,
    params: { userId },
  }),
});
