import { createSelector } from '@reduxjs/toolkit';
import { isEqual, mapKeys } from 'es-toolkit';
import { asList, isTrue, sameId } from '../legacy';
import { byIdOrFirst } from '../requests/lists';
import type { StoreState } from '../store/store';
import { selectReloadParams } from '../store/ui';
import { readDate, serviceDateTime } from '../time/dates';
import { READS_TEXTS, selectTranslate, type Translate } from '../translation/translate';
import {
  type CompetitionTrack,
  selectCompetitionTracksEntity,
  type TrackRoundEntry,
} from './competitionTracks';
import { isRoundCountable } from './countableRounds';
import { deriveRoundStatus, type RoundFacts } from './roundStatus';

type Id = string | number;

function readRound(raw: Record<string, unknown>, t: Translate): TrackRoundEntry {
  const round = mapKeys(raw, (_, name) => name.toLowerCase()) as RoundFacts & { score?: string };
  const score = round.score === undefined ? undefined : Number(round.score);
  const isExemptionOver = readDate(round.enddateroundexemption ?? '') < new Date();
  const exemption = isExemptionOver ? {} : round;
  return {
    ...round,
    score,
    // Administrators can give a learner another period for a module, as an exemption. The exemption's dates
    // replace the module's own until that period ends.
    startdate: serviceDateTime(exemption.startdateroundexemption) || round.startdate,
    enddate: serviceDateTime(exemption.enddateroundexemption) || round.enddate,
    roundstatus: deriveRoundStatus(round, t),
  };
}

const ONE_MINUTE_MS = 60_000;

/**
 * The environment's tracks with their modules. A track without modules has a single empty object in their
 * place.
 */
export const selectCompetitionTracks = createSelector(
  [
    (state: StoreState) => selectCompetitionTracksEntity(state).ROOT?.TRACKS?.TRACK,
    selectTranslate,
    // Calculates the modules' statuses again each minute, because a module's period may begin or end while
    // the page is open.
    () => Math.floor(Date.now() / ONE_MINUTE_MS),
  ],
  (tracks, t): CompetitionTrack[] =>
    asList(tracks).map(({ ROUND: rounds, ...track }) => {
      const entries = asList(rounds);
      return { ...track, round: (entries.length ? entries : [{}]).map((round) => readRound(round, t)) };
    }),
  // If nothing has changed, returns the earlier result, so that a page with hundreds of modules need not be
  // drawn again.
  { ...READS_TEXTS, memoizeOptions: { resultEqualityCheck: isEqual } },
);

const NO_TRACKS: CompetitionTrack[] = [];

/** The tracks of one environment. Empty while the store still holds those of another. */
export function selectTracksOfCompetition(state: StoreState, competitionId: Id): CompetitionTrack[] {
  const [, , loadedId] = selectReloadParams(state, 'competitionTracks');
  return sameId(loadedId, competitionId) ? selectCompetitionTracks(state) : NO_TRACKS;
}

const NO_TRACK: Partial<CompetitionTrack> = {};

export function selectMainTrack(state: StoreState): Partial<CompetitionTrack> {
  const tracks = selectCompetitionTracks(state);
  return tracks.find(({ main }) => isTrue(main)) ?? tracks[0] ?? NO_TRACK;
}

export const findTrackOrFirst = <Track extends { trackId: Id }>(tracks: Track[], trackId: Id) =>
  byIdOrFirst(tracks, 'trackId', trackId);

/** The modules of these tracks, without the empty entries of tracks that have none. */
const modulesOf = (tracks: CompetitionTrack[]) =>
  tracks.flatMap(({ round }) => round.filter(({ roundid }) => roundid));

/** Percentage of completed modules in these tracks, rounded. */
export function completionOf(tracks: CompetitionTrack[]): number {
  const counted = modulesOf(tracks).filter(isRoundCountable);
  const done = counted.filter(({ status }) => status === 'done');
  return counted.length ? Math.round((done.length / counted.length) * 100) : 0;
}

const countableRounds = (tracks: CompetitionTrack[], trackId: Id) =>
  (tracks.find((track) => sameId(track.trackId, trackId))?.round ?? []).filter(isRoundCountable);

export const isTrackCompleted = (tracks: CompetitionTrack[], trackId: Id) =>
  countableRounds(tracks, trackId).every(({ status }) => status === 'done');

export const isTrackApproved = (tracks: CompetitionTrack[], trackId: Id) =>
  countableRounds(tracks, trackId).every(({ approved }) => isTrue(approved));

/**
 * Whether the environment has modules and all of them are done, including links to other tracks and
 * environments, which don't count towards the percentage.
 */
export function selectCompetitionCompleted(state: StoreState): boolean {
  const modules = modulesOf(selectCompetitionTracks(state));
  return modules.length > 0 && modules.every(({ status }) => status === 'done');
}
