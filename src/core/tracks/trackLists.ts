import { defineLoad } from '../requests/defineLoad';
import { clearEntity } from '../store/entities';

type Id = string | number;

/** A track in the lists of the REST API. */
export interface TrackRow {
  trackId: number;
  description: string;
  order: number;
  /** true if the track is active */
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
  createdby?: number | string | null;
  createdByName?: string;
  registrationDate?: string;
  updatedBy?: number | string | null;
  updatedByName?: string;
  lastUpdateDate?: string;
}

/** A module of a person's track. Each row repeats the fields of the track. */
interface UserTrackRow
  extends Pick<TrackRow, 'trackId' | 'description' | 'competitionId' | 'competitionName'> {
  roundId: number;
  /** null until the person has opened the module */
  statusId: string | null;
  /** "Obrigatório", "Participa" or "Gestor" */
  gameTrackProfile?: string;
  trackExpirationDate?: string | null;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    tracks: ListBody<TrackRow>;
    tracks__inEditor: ListBody<TrackRow>;
    tracks__inList: ListBody<TrackRow>;
    tracks__all: ListBody<TrackRow>;
    tracksTemplates__all: ListBody<TrackRow>;
    tracks__homemain: ListBody<UserTrackRow>;
  }
}

interface TrackPage {
  customerId: Id;
  skip: number;
  take: number;
  /** "active" by default */
  status?: string;
  competitionStatus?: string;
}

interface EnvironmentTrackPage extends TrackPage {
  competitionId: Id;
  search?: string;
  /** appears only in error reports */
  component?: string;
  /** true to repeat a failed load until it succeeds */
  isPersistent?: boolean;
}

const environmentTracks = (page: EnvironmentTrackPage) => {
  const { customerId, competitionId, skip, take } = page;
  const { search = '', status = 'active', competitionStatus = 'all' } = page;
  return {
    url: `/${customerId}/tracks/v2`,
    params: { competitionId, skip, take, search, status, competitionStatus },
  };
};

/** Loads an environment's tracks. */
export const loadTracks = defineLoad({
  entity: 'tracks',
  failureReport: 'Erro no tracksAction /tracks/v2 Error: ',
  request: (page: EnvironmentTrackPage) => ({ ...environmentTracks(page), isPersistent: page.isPersistent }),
});

const editedTracks = (page: EnvironmentTrackPage) => ({
  ...environmentTracks(page),
  shouldUseOfflineData: false,
});

/**
 * Loads tracks for administration screens. Their separate place in the store keeps the tracks of the
 * learner's page unchanged.
 */
export const loadEditedTracks = defineLoad({ entity: 'tracks__inEditor', request: editedTracks });
/** Loads the administration's list of tracks, which a search may have shortened. */
export const loadListedTracks = defineLoad({ entity: 'tracks__inList', request: editedTracks });

export const clearTracks = () => clearEntity('tracks');

/** Loads the tracks of all environments. */
export const loadAllValidTracks = defineLoad({
  entity: 'tracks__all',
  request: ({ customerId, skip, take, status = 'active', competitionStatus = 'active' }: TrackPage) => ({
    url: `/${customerId}/tracks/v2`,
    params: { skip, take, status, competitionStatus },
  }),
});

/** Loads template tracks, which all companies share. */
export const loadAllTemplateTracks = defineLoad({
  entity: 'tracksTemplates__all',
  request: ({ customerId, skip, take }: Pick<TrackPage, 'customerId' | 'skip' | 'take'>) => ({
    url: `/${customerId}/tracks/templates`,
    params: { skip, take },
  }),
});

/** Loads a person's tracks from all their environments. */
export const loadAllTracksByUser = defineLoad({
  entity: 'tracks__homemain',
  failureReport: 'Erro no tracksAction /tracks/allTracksByUser Error: ',
  request: (customerId: Id, userId: Id, _component?: string) => ({
    url: `/${customerId}/tracks/allTracksByUser`,
    params: { userId },
    disableErrorMessage: true,
  }),
});
