import type { OneOrMany } from '../legacy';
import { defineLoad } from '../loads/defineLoad';
import { ReloadKey } from '../loads/reloadKeys';
import type { NewAchievementNotice } from '../round/payload';
import { tryRequest } from '../round/tryRequest';
import { selectEntity } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/**
 * An environment's tracks with one person's state in their modules, as the legacy service builds it. Every value
 * is a text.
 */
export interface TrackListPayload {
  ROOT?: {
    TRACKS?: { TRACK?: OneOrMany<LegacyTrack> };
    ACHIEVEMENTS?: { ACHIEVEMENT?: OneOrMany<NewAchievementNotice> };
  };
}

/** Flags are "1", unless another form is told. */
interface TrackFields {
  trackId: string;
  /** how the track is drawn: one of the track types */
  typeId: string;
  description: string;
  /** "true" for the environment's main track */
  main?: string;
  /** listed before the others */
  isMandatory?: string;
  allowThumbnail?: string;
  background?: string;
  allowDarkMode?: string;
  /** background of a list, or the address of a custom page */
  file?: string;
  /** a custom track's design as JSON; empty or "null" without one */
  JsonData?: string;
  allowBackButton?: string;
  /** where the back button leads; empty for one step back */
  backButtonUrl?: string;
  certificateId?: string;
  /** "false": no certificate */
  canPrintCertificate?: string;
  enableTrackCertificate?: string;
  /** "0" hides the buttons that share the certificate */
  enableLinkedinButton?: string;
  expandListHeight?: string;
  expandListWidth?: string;
  showMissionName?: string;
  showMissionStatus?: string;
  showMissionDate?: string;
  enableLineWrappingOfModules?: string;
  showCompetitionNameOnTrackTitle?: string;
  /** the learner's profile on the track */
  perfilTrack?: string;
}

interface LegacyTrack extends TrackFields {
  ROUND?: OneOrMany<Record<string, unknown>>;
}

/** A track as screens read it. */
export interface CompetitionTrack extends TrackFields {
  round: TrackRoundEntry[];
}

/** A module of a track; the service changes the case of these names, so they are all lower-case here. */
export interface TrackRoundEntry {
  /** absent where a track has no module */
  roundid?: string;
  attemptid?: string;
  name?: string;
  description?: string;
  subject?: string;
  /** "current", "not_started", "not_done", "done", "not_participate" or the text "null" */
  status?: string;
  approved?: string;
  /** "true" while answers wait for a correction */
  waiting?: string;
  isstudentlate?: string;
  showscore?: string;
  lastattemptstatus?: string;
  idroundexemption?: string;
  startdateroundexemption?: string;
  enddateroundexemption?: string;
  /** "link" for a module that leads elsewhere */
  typeround?: string;
  /** what a link leads to: "round", "track" or "competition" */
  targettypelink?: string;
  targetname?: string;
  /** in percent */
  linkprogress?: string;
  idcompetitionurl?: string;
  idtrackurl?: string;
  idroundurl?: string;
  score?: number;
  maxscore?: string;
  stars?: string;
  showstars?: string;
  bonus?: string;
  mincorrectanswers?: string;
  startdate?: string;
  enddate?: string;
  startsin?: string;
  expiresin?: string;
  completiondate?: string;
  attempts?: string;
  roundtypeid?: string;
  goals?: string;
  dailygoals?: string;
  dailygoalscompleted?: string;
  haschallenge?: string;
  showchallengescreen?: string;
  showstopwatch?: string;
  limittime?: string;
  /** "false": cannot be opened from the track, or not again once done */
  allowclick?: string;
  allowreview?: string;
  thumbnailround?: string;
  roundstatus: DerivedRoundStatus;
}

/** A module's state as it is shown. */
export interface DerivedRoundStatus {
  icon: string;
  /** style class */
  status: string;
  textStatus: string;
  longTextStatus: string;
  /** hidden when false or "false" */
  showscore?: string | false;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    competitionTracks: TrackListPayload;
  }
}

/** What was reached was told of when the list came. */
const withoutNews = (answer: unknown): TrackListPayload => {
  const { ROOT } = answer as TrackListPayload;
  return { ROOT: { ...ROOT, ACHIEVEMENTS: undefined } };
};

/** The component is named in error reports. */
export const loadCompetitionTracks = defineLoad({
  entity: 'competitionTracks',
  clearFirst: true,
  failureReport: 'Erro no competitionTracksAction getTrack.aspx Error: ',
  request: (customerId: Id, userId: Id, competitionId: Id, _component?: string) => ({
    url: '/getTrack.aspx',
    isPersistent: true,
    readKept: withoutNews,
    service: tryRequest,
    shouldCamelizeKeys: false,
    params: { customerId, userId, competitionId, returnFormat: 'json' },
  }),
  reload: ([customerId, userId, competitionId]) => [
    ReloadKey.competitionTracks,
    customerId,
    userId,
    competitionId,
  ],
});

export const selectCompetitionTracksEntity = (state: StoreState): TrackListPayload =>
  selectEntity(state, 'competitionTracks');
