import type { CompetitionTrack } from '~/core/tracks/competitionTracks';

type ListedTrack = Pick<CompetitionTrack, 'typeId' | 'allowThumbnail' | 'main'>;

interface Grouping {
  /** the environment puts its gallery tracks behind one entry */
  isGrouped: boolean;
  isNewGeneration: boolean;
}

/** The tracks that a menu lists. A gallery shows all of its tracks at once, so one of them stands for them. */
export function tracksInMenu<Track extends ListedTrack>(tracks: Track[], grouping: Grouping): Track[] {
  if (!grouping.isGrouped) return tracks;
  const groupedType = grouping.isNewGeneration ? '' : 'lista';
  const isOfType = ({ typeId }: Track) => typeId === groupedType;
  const isInGallery = ({ allowThumbnail }: Track) => allowThumbnail === '1';

  const gallery = tracks.filter((track) => isOfType(track) && isInGallery(track));
  const standsForGallery = gallery.find(({ main }) => main === 'true') ?? gallery[0];
  return [
    ...(standsForGallery ? [standsForGallery] : []),
    ...tracks.filter((track) => isOfType(track) && !isInGallery(track)),
    ...tracks.filter((track) => !isOfType(track)),
  ];
}
