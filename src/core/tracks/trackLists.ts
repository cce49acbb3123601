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
  createdby?: number | string | null;
  createdByName?: string;
  registrationDate?: string;
  updatedBy?: number | string | null;
  updatedByName?: string;
  lastUpdateDate?: string;
}

/** A module of a person's track, with the track's own fields repeated. */
interface UserTrackRow
  extends Pick<TrackRow, 'trackId' | 'description' | 'competitionId' | 'competitionName'> {
  roundId: number;
  /** nothing before it is touched */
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
  /** "active" unless told otherwise */
  status?: string;
  competitionStatus?: string;
}

interface EnvironmentTrackPage extends TrackPage {
  competitionId: Id;
  search?: string;
  /** named in error reports */
  component?: string;
  /** tried until it is answered, for those who would not miss it and ask again */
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

/** One environment's tracks. */
export const loadTracks = defineLoad({
  entity: 'tracks',
  failureReport: 'Erro no tracksAction /tracks/v2 Error: ',
  request: (page: EnvironmentTrackPage) => ({ ...environmentTracks(page), isPersistent: page.isPersistent }),
});

const editedTracks = (page: EnvironmentTrackPage) => ({
  ...environmentTracks(page),
  shouldUseOfflineData: false,
});

/** The same for the administration, which leaves alone what the page beneath shows. */
export const loadEditedTracks = defineLoad({ entity: 'tracks__inEditor', request: editedTracks });
/** The same for the list of them, which may be searched. */
export const loadListedTracks = defineLoad({ entity: 'tracks__inList', request: editedTracks });

export const clearTracks = () => clearEntity('tracks');

/** The tracks of every environment. */
export const loadAllValidTracks = defineLoad({
  entity: 'tracks__all',
  request: ({ customerId, skip, take, status = 'active', competitionStatus = 'active' }: TrackPage) => ({
    url: `/${customerId}/tracks/v2`,
    params: { skip, take, status, competitionStatus },
  }),
});

/** Ready-made tracks of the catalogue that all companies share. */
export const loadAllTemplateTracks = defineLoad({
  entity: 'tracksTemplates__all',
  request: ({ customerId, skip, take }: Pick<TrackPage, 'customerId' | 'skip' | 'take'>) => ({
    url: `/${customerId}/tracks/templates`,
    params: { skip, take },
  }),
});

/** A person's tracks in all their environments. */
export const loadAllTracksByUser = defineLoad({
  entity: 'tracks__homemain',
  failureReport: 'Erro no tracksAction /tracks/allTracksByUser Error: ',
  request: (customerId: Id, userId: Id, _component?: string) => ({
    url: `/${customerId}/tracks/allTracksByUser`,
    params: { userId },
    disableErrorMessage: true,
  }),
});
