/*
 * Draws the top of the gallery: the overall progress of all tracks passed in and, depending on one
 * reference track, the environment's name and description from the store. Background and dark mode
 * are decided by the parent, so the header only applies them.
 */
import { selectUserCompetition } from '~/core/environment/userCompetitions';
import { isTrue } from '~/core/legacy';
import { useAppSelector } from '~/core/store/store';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { completionOf } from '~/core/tracks/selectors';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/display/classNames';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';

interface TrackThumbnailHeaderProps {
  tracks: CompetitionTrack[];
  /** Address of the background picture. */
  background?: string;
  isDark: boolean;
}

/**
 * Shows the learner's progress above the environment's tracks. Also shows the environment's name, if the
 * environment's main track is set to do so.
 */
export function TrackThumbnailHeader({ tracks, background, isDark }: TrackThumbnailHeaderProps) {
  const t = useTranslate();
  const { name, description } = useAppSelector(selectUserCompetition);
  // Sorts a copy, because `tracks` belongs to the parent and also sets the order of the rows. For
  // an empty list this is `undefined`, which is why the reference is read with `?.` below.
  const oldest = [...tracks].sort((one, other) => Number(one.trackId) - Number(other.trackId))[0];
  // Takes the first main track in list order and the lowest id only if there is none.
  const reference = tracks.find(({ main }) => isTrue(main)) ?? oldest;
  const percent = completionOf(tracks);

  // `JSON.stringify` wraps the address in double quotes and escapes quotes inside it, so that an
  // address with spaces or brackets still forms a valid `url(...)`.
  return (
    <header
      className={classNames('TrackThumbnailHeader', isDark && 'TrackThumbnailHeader--dark')}
      style={background ? { backgroundImage: `url(${JSON.stringify(background)})` } : undefined}
    >
      {isTrue(reference?.showCompetitionNameOnTrackTitle) && (
        <div
          className={classNames(
            'TrackThumbnailHeader__col1__title__subtitle',
            background && 'TrackThumbnailHeader--bgtransp',
          )}
        >
          <h1 className="TrackThumbnailHeader__title">{name}</h1>
          <p className="TrackThumbnailHeader__subtitle">{description}</p>
        </div>
      )}
      <div className="TrackThumbnailHeader__col2">
        <span>
          <strong>{percent}%</strong> {t('vyx.track.completed')}
        </span>
        <ProgressBar percent={`${percent}%`} />
      </div>
    </header>
  );
}
