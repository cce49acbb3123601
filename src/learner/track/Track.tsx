/*
 * Decides what the address of an environment shows, and draws the chosen track. The tracks come
 * from `useEnvironmentTracks`; until there are any, the page shows an error, a placeholder or the
 * way home. An address without a track is redirected to the main track, and only then is a view
 * picked by the kind of track. The view receives `startRound` from `useRoundStart`, whose
 * `isStarting` and `intro` come back here as the spinner and the introduction above the track.
 */
import { Suspense, useEffect, useEffectEvent } from 'react';
import { Navigate, useLocation, useParams } from 'react-router';
import { mayHaveCertificate } from '~/core/certificates/trackCertificates';
import { selectShowsClassicTrackMenu } from '~/core/environment/menu';
import { selectCompetitionSettingEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { tellCompletion } from '~/core/tracks/completionMessage';
import { findTrackOrFirst, selectCompetitionCompleted, selectMainTrack } from '~/core/tracks/selectors';
import { isGalleryTrack } from '~/core/tracks/trackRules';
import { AdminTour, SetupOffer } from '~/shell/adminParts';
import { EditorShortcut } from '~/shell/EditorShortcut';
import { ForAdministrators } from '~/shell/ForAdministrators';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { Spinner } from '~/shell/ui/display/Spinner';
import { CertificatePlace } from '../certificates/CertificatePlace';
import { addressOf } from '../places';
import { NoTracks } from './NoTracks';
import { TrackMenu } from './TrackMenu';
import { TrackSkeleton } from './TrackSkeleton';
import { TracksFailed } from './TracksFailed';
import { viewOf } from './trackViews';
import { useEnvironmentTracks } from './useEnvironmentTracks';
import { useRoundStart } from './useRoundStart';

const ActivityIntro = lazyScreen(() => import('./ActivityIntro'), 'ActivityIntro');
const TrackCertificate = lazyScreen(() => import('../certificates/TrackCertificate'), 'TrackCertificate', {
  isOptional: true,
});

/** Tells the page that embeds the application when everything in the environment is done. */
function useCompletionMessage(competitionTracks: CompetitionTrack[]) {
  // An empty list never counts as completed, so nothing is told before the tracks have loaded.
  const isCompleted = useAppSelector(selectCompetitionCompleted) && competitionTracks.length > 0;
  // Reads the latest tracks without making the effect depend on them. A new list of tracks alone
  // thus does not repeat the message; only a change of `isCompleted` to true sends it.
  const tell = useEffectEvent(() => tellCompletion(competitionTracks));
  useEffect(() => {
    if (isCompleted) tell();
  }, [isCompleted]);
}

/**
 * The menu of tracks, for pages that show no track themselves. It is in this file because most learners have
 * already loaded the file.
 */
export function TrackMenuBeside() {
  const { competitionId = '' } = useParams();
  return <TrackMenu tracks={useEnvironmentTracks(competitionId).tracks} />;
}

/** Shows a track of an environment with its modules. */
export function Track() {
  // `trackId` is undefined on the address of the environment itself.
  const { competitionId = '', trackId } = useParams();
  const { search } = useLocation();
  const { tracks, hasFailed, error, isSettled } = useEnvironmentTracks(competitionId);
  const mainTrack = useAppSelector(selectMainTrack);
  const { startRound, intro, isStarting } = useRoundStart(competitionId, trackId);
  const hasMenu = useAppSelector(selectShowsClassicTrackMenu);
  const isGrouped = useAppSelector((state) => selectCompetitionSettingEnabled(state, 'show_grouped_tracks'));
  useCompletionMessage(tracks);
  // Loads the file of the intro dialog while the module's data is still loading.
  if (isStarting) ActivityIntro.preload();

  // The order matters: a failure is reported first, and `NoTracks` leads away only once loading
  // has settled. Otherwise each slow start would send the learner home.
  if (tracks.length === 0) {
    if (hasFailed) return <TracksFailed error={error} />;
    return isSettled ? <NoTracks /> : <TrackSkeleton />;
  }
  // Keeps the query of the address, and replaces the entry so that Back leaves the environment.
  if (!trackId) {
    const pathname = addressOf('track', { competitionId, trackId: mainTrack.trackId });
    return <Navigate to={{ pathname, search }} replace />;
  }

  // An id that matches no track gives the first one. The cast holds because the list is not empty
  // here.
  const track = findTrackOrFirst(tracks, trackId) as CompetitionTrack;
  const View = viewOf(track);
  // If `show_grouped_tracks` is on, a gallery shows several tracks, each with its own certificate.
  const hasCertificate = mayHaveCertificate(track) && !(isGrouped && isGalleryTrack(track));
  // The shortcut's `order` is the place after the last module, so 3 modules give 4. The `key`
  // gives each track a fresh certificate component, so no state carries over from the track shown
  // before.
  return (
    <section className={`Track track-${trackId}`}>
      <ForAdministrators>
        <SetupOffer />
      </ForAdministrators>
      <EditorShortcut place="track" facts={{ competitionId, trackId, order: track.round.length + 1 }} />
      {hasMenu && <TrackMenu tracks={tracks} />}
      {hasCertificate && (
        <Suspense fallback={<CertificatePlace track={track} />}>
          <TrackCertificate key={track.trackId} track={track} />
        </Suspense>
      )}
      <View track={track} startRound={startRound} />
      <ForAdministrators>
        <AdminTour place="environment" />
      </ForAdministrators>
      {isStarting && <Spinner fullscreen />}
      <Suspense fallback={<Spinner fullscreen />}>{intro && <ActivityIntro {...intro} />}</Suspense>
    </section>
  );
}
