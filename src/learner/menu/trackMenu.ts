import { isTrue } from '~/core/legacy';
import { selectCompetitionSettingEnabled, selectInstanceSettingEnabled } from '~/core/settings';
import type { StoreState } from '~/core/store/store';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { trackTypeOf } from '~/data/trackTypes';

/**
 * Whether menus show a single entry for all tracks that appear as rows of pictures. Companies with
 * `enable_new_environment_screen` always see each track.
 */
export const selectIsGalleryGrouped = (state: StoreState) =>
  selectCompetitionSettingEnabled(state, 'show_grouped_tracks') &&
  !selectInstanceSettingEnabled(state, 'enable_new_environment_screen');

type ListedTrack = Pick<CompetitionTrack, 'typeId' | 'allowThumbnail' | 'main'>;

/**
 * Tracks that a menu lists. With `isGalleryGrouped`, one track stands for all that appear as rows of
 * pictures, because its page shows them all.
 */
export function tracksInMenu<Track extends ListedTrack>(tracks: Track[], isGalleryGrouped: boolean): Track[] {
  if (!isGalleryGrouped) return tracks;
  const isList = (track: Track) => trackTypeOf(track).isList === true;
  const gallery = tracks.filter((track) => isList(track) && track.allowThumbnail === '1');
  const standsForGallery = gallery.find(({ main }) => isTrue(main)) ?? gallery[0];
  return [
    ...(standsForGallery ? [standsForGallery] : []),
    ...tracks.filter((track) => isList(track) && !gallery.includes(track)),
    ...tracks.filter((track) => !isList(track)),
  ];
}
