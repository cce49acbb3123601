/*
 * Composes the gallery page: header, notice, back button and one row per track. In grouped mode
 * the rows are the environment's gallery tracks, otherwise just the given one. The full list feeds
 * the header and the certificate checks, while `useRowsInReach` decides how many rows are drawn.
 * Certificates are settled in stages, from a guess based on completion, through the loaded
 * records, to whether they are over, and each row receives only the resulting state.
 */
import { useParams } from 'react-router';
import { isTrackCertificateDue, mayHaveCertificate } from '~/core/certificates/trackCertificates';
import { isTrue } from '~/core/legacy';
import {
  selectCompetitionSettingEnabled,
  selectExpandedViewEnabled,
  selectInstanceSettingEnabled,
} from '~/core/settings';
import { type StoreState, useAppSelector } from '~/core/store/store';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { isTrackCompleted, selectTracksOfCompetition } from '~/core/tracks/selectors';
import { isGalleryTrack } from '~/core/tracks/trackRules';
import { TRACK_TYPES } from '~/data/trackTypes';
import { CertificateFailed } from '~/learner/certificates/CertificateFailed';
import { useCertificatesOver } from '~/learner/certificates/useCertificatesOver';
import { useTrackRecords } from '~/learner/certificates/useTrackRecords';
import { useFullScreenClasses } from '~/learner/layout/useFullScreenClasses';
import { useIsAppMode } from '~/learner/layout/useIsAppMode';
import { classNames } from '~/shell/ui/display/classNames';
import { BackButton } from '../BackButton';
import type { TrackViewProps } from '../trackViews';
import './TrackThumbnail.css';
import { TrackThumbnailHeader } from './TrackThumbnailHeader';
import { TrackThumbnailTrack } from './TrackThumbnailTrack';
import { TrainingNotice } from './TrainingNotice';
import { useRowsInReach } from './useRowsInReach';
import { useSteadyHandler } from './useSteadyHandler';

/** The track whose settings apply to the whole gallery: the main one, or else the oldest. */
function leadingTrack(tracks: CompetitionTrack[]): CompetitionTrack | undefined {
  // `filter` returns a new array, so sorting in place does not disturb the caller's list. The ids
  // are strings and are compared as numbers, because as text '10' would come before '9'.
  const candidates = tracks
    .filter(({ typeId }) => typeId === TRACK_TYPES.TRACK_TYPE_GALLERY)
    .sort((one, other) => Number(one.trackId) - Number(other.trackId));
  // The candidates are already sorted, so among several main tracks the lowest id wins. Without
  // gallery tracks the result is `undefined`, and the caller falls back to its own track.
  return candidates.find(({ main }) => isTrue(main)) ?? candidates[0];
}

function useRootClasses({ expandListHeight, expandListWidth }: CompetitionTrack, isDark: boolean) {
  // Takes the name of a setting and returns a selector for it, ready for `useAppSelector`.
  const isOn = (setting: Parameters<typeof selectCompetitionSettingEnabled>[1]) => (state: StoreState) =>
    selectCompetitionSettingEnabled(state, setting);
  const isExpanded = useAppSelector(selectExpandedViewEnabled) === true;
  const isNewGeneration = useAppSelector((state) =>
    selectInstanceSettingEnabled(state, 'enable_new_environment_screen'),
  );
  const isFullHeight = useAppSelector(isOn('display_full_screen_height'));
  const hasSideMenu = useAppSelector(isOn('show_side_menu'));
  const fullScreenOf = useFullScreenClasses();
  const isAppMode = useIsAppMode();
  // The expanded view yields to a list that fills the height. With `expandListHeight` '1' and full
  // height switched on, its class is left out; with full height off, or `expandListHeight` '0', an
  // expanded or new-generation environment gets it.
  return classNames(
    'TrackThumbnail',
    fullScreenOf('TrackThumbnail'),
    isAppMode && 'TrackThumbnail--app-mode',
    isDark && 'TrackThumbnail--dark',
    (isExpanded || isNewGeneration) &&
      (expandListHeight === '0' || !isFullHeight) &&
      'TrackThumbnail--expandedView',
    expandListHeight === '1' && 'TrackThumbnail--expandListHeight',
    expandListWidth === '1' && 'TrackThumbnail--expandListWidth',
    !hasSideMenu && 'TrackThumbnail--withoutSideMenu',
  );
}

/** Shows a track as a row of pictures, or all gallery tracks of the environment on one page. */
export function TrackThumbnail({ track, startRound }: TrackViewProps) {
  const { competitionId = '' } = useParams();
  const isGrouped = useAppSelector((state) => selectCompetitionSettingEnabled(state, 'show_grouped_tracks'));
  const all = useAppSelector((state) => selectTracksOfCompetition(state, competitionId));
  const tracks = isGrouped ? all.filter(isGalleryTrack) : [track];
  // Ungrouped, the left side is `false`; grouped without a gallery track, it is `undefined`. Both
  // end in the given track, so `leading` is always set.
  const leading = (isGrouped && leadingTrack(tracks)) || track;
  const isDark = leading.allowDarkMode === '1';
  const className = useRootClasses(track, isDark);

  const { records, failure } = useTrackRecords(competitionId, isGrouped && tracks.some(mayHaveCertificate));
  // No track counts as due until the records are there.
  const isDue = (row: CompetitionTrack) => records !== undefined && isTrackCertificateDue(row, records);
  const isOver = useCertificatesOver(tracks.some(isDue));
  // Bridges the wait for the records: a completed track that may have a certificate is treated as
  // a likely case. As soon as `records` is set, this is false for every row and `isDue` takes
  // over.
  const isProbablyDue = (row: CompetitionTrack) =>
    isGrouped && !records && mayHaveCertificate(row) && isTrackCompleted([row], row.trackId);
  // For a completed track the usual path is 'coming' while the records load, still 'coming' if it
  // proves due but `isOver` is not available yet, then 'valid' or 'over'. If the records show that
  // nothing is due, the result turns to `undefined` and the reserved place goes away.
  function certificateOf(row: CompetitionTrack) {
    if (isOver && isDue(row)) return isOver(row.trackId) ? 'over' : 'valid';
    // After a failure the guess no longer reserves a place, since `CertificateFailed` is shown
    // above the rows for the same tracks.
    if (isDue(row) || (!failure && isProbablyDue(row))) return 'coming';
  }
  // The marker behind the rows has the row count as its `key`. After more rows appear, React
  // therefore mounts a new element and attaches `endRef` afresh.
  const { rows, endRef } = useRowsInReach(tracks);
  const start = useSteadyHandler(startRound);

  return (
    <div className={className}>
      <TrackThumbnailHeader tracks={tracks} background={leading.background} isDark={isDark} />
      <TrainingNotice competitionId={competitionId} />
      <BackButton track={leading} block="TrackThumbnail" />
      {failure && tracks.some(isProbablyDue) && <CertificateFailed {...failure} />}
      {rows.map((row) => (
        <TrackThumbnailTrack
          key={row.trackId}
          track={row}
          isDark={isDark}
          certificate={certificateOf(row)}
          onStart={start}
        />
      ))}
      {endRef && <div key={rows.length} ref={endRef} />}
    </div>
  );
}
