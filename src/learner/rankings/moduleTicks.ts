import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import type { CheckOption } from './DropdownCheckbox';

const modulesOf = ({ round }: CompetitionTrack) => round.flatMap(({ roundid }) => roundid ?? []);

const isWhole = (track: CompetitionTrack, ticked: string[]) => {
  const modules = modulesOf(track);
  return modules.length > 0 && modules.every((id) => ticked.includes(id));
};

/** Options for all tracks, each followed by its modules. */
export const moduleOptions = (
  tracks: CompetitionTrack[],
  ticked: string[],
  trackWord: string,
): CheckOption[] =>
  tracks.flatMap((track) => [
    {
      value: track.trackId,
      label: `${trackWord}: ${track.description}`,
      isHighlighted: true,
      isChecked: isWhole(track, ticked),
      isPartial: !isWhole(track, ticked) && modulesOf(track).some((id) => ticked.includes(id)),
    },
    ...track.round.flatMap(({ roundid, name = '' }) =>
      roundid ? [{ value: roundid, label: name, isChecked: ticked.includes(roundid) }] : [],
    ),
  ]);

/** Ticking a track ticks all of its modules. */
export function tick(
  tracks: CompetitionTrack[],
  ticked: string[],
  { value, isHighlighted }: CheckOption,
  isOn: boolean,
) {
  const track = isHighlighted && tracks.find(({ trackId }) => trackId === value);
  const changed = track ? modulesOf(track) : [value];
  const others = ticked.filter((id) => !changed.includes(id));
  return isOn ? [...others, ...changed] : others;
}

/**
 * Ids for the service. A track's id stands for all of its modules, so it is included only if all of them are
 * ticked.
 */
export const idsOfTicked = (tracks: CompetitionTrack[], ticked: string[]) =>
  tracks
    .flatMap((track) => [
      ...(isWhole(track, ticked) ? [track.trackId] : []),
      ...modulesOf(track).filter((id) => ticked.includes(id)),
    ])
    .join(',');
