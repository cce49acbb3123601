import { createSelector } from '@reduxjs/toolkit';
import { sortBy } from 'es-toolkit';
import { selectUserTracksWithRounds } from '~/core/tracks/trackListSelectors';
import { type TrackStatus, trackCompletion, trackStatus } from './trackProgress';

/** One of the learner's tracks, whichever environment it is in. */
export interface HomeTrack {
  trackId: number;
  competitionId: number;
  name: string;
  competitionName: string;
  /** as the service writes it */
  expiresOn?: string | null;
  /** the part that the learner plays in it */
  profile?: string;
  isMandatory: boolean;
  /** nothing for modules in a state of their own */
  status?: TrackStatus;
  /** in percent */
  completion: number;
}

const MANDATORY = 'Obrigatório';

/** What must be done comes first. */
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

/** Whatever the list does not know comes last. */
const placeIn = (order: unknown[], value: unknown) =>
  order.includes(value) ? order.indexOf(value) : order.length;

/** An environment's tracks: what must be done, then what can go on. */
export const tracksInEnvironment = (tracks: HomeTrack[], competitionId: number) =>
  sortBy(
    tracks.filter((track) => Number(track.competitionId) === Number(competitionId)),
    [({ profile }) => placeIn(PROFILES, profile), ({ status }) => placeIn(STATUSES, status), 'trackId'],
  );
