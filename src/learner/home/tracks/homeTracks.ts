import { createSelector } from '@reduxjs/toolkit';
import { sortBy } from 'es-toolkit';
import { selectUserTracksWithRounds } from '~/core/tracks/trackListSelectors';
import { type TrackStatus, trackCompletion, trackStatus } from './trackProgress';

/** A track of the learner, from any environment. */
export interface HomeTrack {
  trackId: number;
  competitionId: number;
  name: string;
  competitionName: string;
  /** The date as the service writes it. */
  expiresOn?: string | null;
  /** The learner's role in the track. */
  profile?: string;
  isMandatory: boolean;
  /** Undefined if a module of the track has a state that this application does not know. */
  status?: TrackStatus;
  /** In percent. */
  completion: number;
}

const MANDATORY = 'Obrigatório';

/** Mandatory tracks come first. */
export const selectHomeTracks = createSelector([selectUserTracksWithRounds], (tracks): HomeTrack[] => {
  const all = tracks.map(({ rounds, ...track }) => {
    const modules = rounds.map(({ statusId }) => statusId);
    return {
      trackId: track.trackId,
      competitionId: track.competitionId,
      name: track.description,
      competitionName: track.competitionName,
      expiresOn: track.trackExpirationDate,
      profile: track.gameTrackProfile,
      isMandatory: track.gameTrackProfile === MANDATORY,
      status: trackStatus(modules),
      completion: trackCompletion(modules),
    };
  });
  return sortBy(all, [({ isMandatory }) => !isMandatory, 'trackId']);
});

const PROFILES: unknown[] = [MANDATORY, 'Participa', 'Gestor'];
const STATUSES: unknown[] = ['in-progress', 'not-started', 'expired', 'completed', 'out-of-deadline'];

/** Position of a value in `order`. Unknown values come last. */
const placeIn = (order: unknown[], value: unknown) =>
  order.includes(value) ? order.indexOf(value) : order.length;

/** An environment's tracks: mandatory ones first, then by how much there is left to do. */
export const tracksInEnvironment = (tracks: HomeTrack[], competitionId: number) =>
  sortBy(
    tracks.filter((track) => Number(track.competitionId) === Number(competitionId)),
    [({ profile }) => placeIn(PROFILES, profile), ({ status }) => placeIn(STATUSES, status), 'trackId'],
  );
