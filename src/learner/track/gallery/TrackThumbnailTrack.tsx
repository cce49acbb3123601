/*
 * Draws one gallery row: title, certificate area and the strip of modules, or `EmptyTrack` if no
 * module is left after filtering. `useStrip` owns the scroll state, which the arrows read and the
 * list's handlers update. Those handlers sit on the list rather than on the cards, so the click
 * that ends a drag is stopped in the capture phase before it reaches a card.
 */
import { memo } from 'react';
import { useParams } from 'react-router';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { useTranslate } from '~/core/translation/translate';
import { TrackCertificateButtons } from '~/learner/certificates/TrackCertificateButtons';
import { useIsAppMode } from '~/learner/layout/useIsAppMode';
import { EditorShortcut } from '~/shell/EditorShortcut';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { EmptyTrack } from '../EmptyTrack';
import type { StartRound } from '../useRoundStart';
import { StripArrow } from './StripArrow';
import { TrackThumbnailTrackRound } from './TrackThumbnailTrackRound';
import './TrackThumbnailTrack.css';
import { useStrip } from './useStrip';

interface TrackThumbnailTrackProps {
  track: CompetitionTrack;
  isDark: boolean;
  /** State of the track's certificate, if one is due. While it is loading, 'coming' reserves its place. */
  certificate?: 'coming' | 'valid' | 'over';
  /**
   * Has to stay the same function between renders of the parent. A new one each time would defeat
   * `memo` and redraw every row.
   */
  onStart: StartRound;
}

/** A track of the gallery. Its modules stand in a row that scrolls sideways, or in several rows. */
export const TrackThumbnailTrack = memo(function TrackThumbnailTrack(props: TrackThumbnailTrackProps) {
  const { track, isDark, certificate, onStart } = props;
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  const isAppMode = useIsAppMode();
  // `useRowsInReach` finds the row by this id when the address ends in `#track-` and the track id,
  // so both places must use the same pattern. The heading's id is derived from it and names the
  // section.
  const id = `track-${track.trackId}`;
  // Entries without an id are dropped, as the id serves as React key, and so are modules in which
  // the learner does not take part. All later counts use this filtered list.
  const rounds = track.round.filter(({ roundid, status }) => roundid && status !== 'not_participate');
  // Wrapped modules stand in several rows, so the drag handlers and the right arrow are left out.
  const isWrapped = track.enableLineWrappingOfModules === '1';
  // Only a first guess, made without measuring: an unwrapped row of four modules starts with an
  // active right arrow, one of three does not. `useStrip` uses the value for its initial state
  // only, so later changes in the number of modules reach the arrows through `look`.
  const strip = useStrip(!isWrapped && rounds.length > 3);

  // `look` runs when the pointer enters the section or something inside it gets the focus, as
  // React's `onFocus` bubbles. The guess about the arrows is thus corrected before a learner uses
  // them.
  return (
    <section
      id={id}
      className={classNames(
        'TrackThumbnailTrack',
        isAppMode && 'TrackThumbnailTrack--app-mode',
        isDark && 'TrackThumbnailTrack--dark',
      )}
      aria-labelledby={`${id}-title`}
      onPointerEnter={strip.look}
      onFocus={strip.look}
    >
      <div className="TrackThumbnailTrack__titleButton">
        <h2 id={`${id}-title`} className="TrackThumbnailTrack__title">
          {track.description}{' '}
          {track.isMandatory === '1' && (
            <Icon name="exclamation-circle" label={t('vyx.admin.HomeTrackMain.Mandatory')} />
          )}
        </h2>
        <EditorShortcut place="galleryTrack" facts={{ competitionId, trackId: track.trackId }} />
        {certificate === 'coming' && <div className="TrackThumbnailTrack__certificatePlace" />}
        {certificate && certificate !== 'coming' && (
          <div className="TrackThumbnailTrack__Certificate__Buttons">
            {certificate === 'valid' ? (
              <TrackCertificateButtons track={track} isInGallery />
            ) : (
              <span className="text-sm">{t('vyx.ui.certificateover')}</span>
            )}
          </div>
        )}
      </div>
      {rounds.length === 0 ? (
        <EmptyTrack track={track} />
      ) : (
        <div className="TrackThumbnailTrack__strip">
          <StripArrow side="left" isActive={strip.canGoLeft} onClick={() => strip.go(-1)} />
          <ul
            ref={strip.ref}
            className={classNames(
              'TrackThumbnailTrack__rounds',
              isWrapped && 'TrackThumbnailTrack__rounds--wrap',
              strip.isDragged && 'active',
            )}
            {...(!isWrapped && strip.handlers)}
          >
            {rounds.map((round) => (
              <TrackThumbnailTrackRound
                key={round.roundid}
                round={round}
                track={track}
                isDark={isDark}
                onStart={() => onStart(round, track.trackId)}
              />
            ))}
          </ul>
          {!isWrapped && <StripArrow side="right" isActive={strip.canGoRight} onClick={() => strip.go(1)} />}
        </div>
      )}
    </section>
  );
});
