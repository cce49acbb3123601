import type { OneOrMany } from '../legacy';
import { defineLoad } from '../requests/defineLoad';
import type { NewAchievementNotice } from '../round/payload';
import { tryRequest } from '../round/tryRequest';
import { selectEntity } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/** An environment's tracks with one person's progress, from the legacy service. Every value is a text. */
interface TrackListPayload {
  ROOT?: {
    TRACKS?: { TRACK?: OneOrMany<LegacyTrack> };
    ACHIEVEMENTS?: { ACHIEVEMENT?: OneOrMany<NewAchievementNotice> };
  };
}

/** Fields of a track. "1" means that a flag is on, unless noted otherwise. */
interface TrackFields {
  trackId: string;
  /** id of the track type, which decides how the track is drawn */
  typeId: string;
  description: string;
  /** "true" for the environment's main track */
  main?: string;
  /** true to list the track before the others */
  isMandatory?: string;
  allowThumbnail?: string;
  background?: string;
  allowDarkMode?: string;
  /** background of a list, or the address of a custom page */
  file?: string;
  /** design of a custom track as JSON; empty or "null" if there is none */
  JsonData?: string;
  allowBackButton?: string;
  /** target of the back button; empty to go back one page */
  backButtonUrl?: string;
  certificateId?: string;
  /** "false" if the track has no certificate */
  canPrintCertificate?: string;
  enableTrackCertificate?: string;
  /** "0" hides the buttons for sharing the certificate */
  enableLinkedinButton?: string;
  expandListHeight?: string;
  expandListWidth?: string;
  showMissionName?: string;
  showMissionStatus?: string;
  showMissionDate?: string;
  enableLineWrappingOfModules?: string;
  showCompetitionNameOnTrackTitle?: string;
  /** id of the learner's role in the track */
  perfilTrack?: string;
}

interface LegacyTrack extends TrackFields {
  ROUND?: OneOrMany<Record<string, unknown>>;
}

/** A track from the service's response, in the form that screens use. */
export interface CompetitionTrack extends TrackFields {
  round: TrackRoundEntry[];
}

/** A module of a track. Field names are lower-case, because the service varies their case. */
export interface TrackRoundEntry {
  /** missing for a track without modules */
  roundid?: string;
  attemptid?: string;
  name?: string;
  description?: string;
  subject?: string;
  /** "current", "not_started", "not_done", "done", "not_participate" or the text "null" */
  status?: string;
  approved?: string;
  /** "true" while answers wait to be corrected */
  waiting?: string;
  isstudentlate?: string;
  showscore?: string;
  lastattemptstatus?: string;
  idroundexemption?: string;
  startdateroundexemption?: string;
  enddateroundexemption?: string;
  /** "link" for an entry that only leads to another module, track or environment */
  typeround?: string;
  /** the kind of place that a link opens: "round", "track" or "competition" */
  targettypelink?: string;
  targetname?: string;
  /** percentage */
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
  /** "false" if the module cannot be opened; `allowreview` is "false" if it cannot be reopened once done */
  allowclick?: string;
  allowreview?: string;
  thumbnailround?: string;
  roundstatus: DerivedRoundStatus;
}

export interface DerivedRoundStatus {
  icon: string;
  /** style class */
  status: string;
  textStatus: string;
  longTextStatus: string;
  /** false or "false" hides the score */
  showscore?: string | false;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    competitionTracks: TrackListPayload;
  }
}

/** Removes achievements from a stored response, because the learner has already been told of them. */
const withoutNews = (response: unknown): TrackListPayload => {
  const { ROOT } = response as TrackListPayload;
  return { ROOT: { ...ROOT, ACHIEVEMENTS: undefined } };
};

/**
 * Loads an environment's tracks with the learner's progress. The last argument only names the caller, for
 * error logs.
 */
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
});

export const selectCompetitionTracksEntity = (state: StoreState): TrackListPayload =>
  selectEntity(state, 'competitionTracks');
