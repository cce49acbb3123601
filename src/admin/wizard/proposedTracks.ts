import type { ProposedTrack } from '../creation/assistant';

const isBlank = ({ name }: { name?: string }) => !name?.trim();

/** Whether a track or a module has no name yet. */
export const hasBlankNames = (tracks: ProposedTrack[]) =>
  tracks.some((track) => isBlank(track) || track.rounds.some(isBlank));

/** Where nothing was proposed, or all of it was removed, people begin here. */
const EMPTY_TRACKS: ProposedTrack[] = [{ name: '', rounds: [{ name: '' }] }];

export const orEmpty = (tracks: ProposedTrack[]) => (tracks.length > 0 ? tracks : EMPTY_TRACKS);
