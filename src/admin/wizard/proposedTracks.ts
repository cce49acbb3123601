import type { ProposedTrack } from '../creation/assistant';

const isBlank = ({ name }: { name?: string }) => !name?.trim();

/** Whether a track or module lacks a name. */
export const hasBlankNames = (tracks: ProposedTrack[]) =>
  tracks.some((track) => isBlank(track) || track.rounds.some(isBlank));

/** An empty track to start with if nothing was proposed, or people have removed everything. */
const EMPTY_TRACKS: ProposedTrack[] = [{ name: '', rounds: [{ name: '' }] }];

export const orEmpty = (tracks: ProposedTrack[]) => (tracks.length > 0 ? tracks : EMPTY_TRACKS);
