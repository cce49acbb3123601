/*
 * Lists the tracks of one environment below its card, page by page. The load fetches the learner's
 * tracks without naming an environment; the selected list is then narrowed to competitionId.
 * Tracks already in the store are shown at once, and the state of the load matters only while
 * there are none.
 */
import { useState } from 'react';
import { useAppSelector } from '~/core/store/store';
import { loadAllTracksByUser } from '~/core/tracks/trackLists';
import { useTranslate } from '~/core/translation/translate';
import { Pagination } from '~/shell/ui/table/Pagination';
import { RetryMessage } from '../../RetryMessage';
import { CardsSkeleton } from '../CardsSkeleton';
import { pageOf } from '../paging';
import { CardTrail } from '../tracks/CardTrail';
import { selectHomeTracks, tracksInEnvironment } from '../tracks/homeTracks';
import { useOwnLoad } from '../useOwnLoad';

interface EnvironmentTracksProps {
  competitionId: number;
  /** Called when people open another page of tracks, to scroll to the first one. */
  onTurn: () => void;
}

/** The tracks below an environment's card, in pages. */
export function EnvironmentTracks({ competitionId, onTurn }: EnvironmentTracksProps) {
  const t = useTranslate();
  // Kept in the component, not in the address, so each unfolded environment turns its pages
  // independently.
  const [page, setPage] = useState(1);
  const { status, error, loadAgain } = useOwnLoad('tracks__homemain', loadAllTracksByUser);
  const tracks = tracksInEnvironment(useAppSelector(selectHomeTracks), competitionId);
  // Emptiness is tested before the status, so a failed reload doesn't replace tracks that are
  // already there. The message about having no tracks is the last choice, when the load is neither
  // running nor failed.
  if (tracks.length === 0) {
    if (status === 'loading') return <CardsSkeleton />;
    if (status === 'failed')
      return <RetryMessage text={t('vyx.home.tracks.loaderror')} error={error} onRetry={loadAgain} />;
    return <p>{t('vyx.ui.notracks')}</p>;
  }

  // With 23 tracks there are 3 pages, and page 3 shows the last three. If the list shrinks to 8,
  // pageOf brings a remembered 3 back to 1.
  const { shown, currentPage, totalPages } = pageOf(tracks, page);
  return (
    <>
      {shown.map((track) => (
        <CardTrail key={track.trackId} track={track} />
      ))}
      {totalPages > 1 && (
        <div className="CardCompetition__BodyCardsSection__Pagination">
          <Pagination
            {...{ currentPage, totalPages }}
            onPageChange={(next) => {
              // React draws the new page only after this handler, so onTurn must aim at something
              // that outlives the old cards; CardCompetition passes the section around them.
              setPage(next);
              onTurn();
            }}
          />
        </div>
      )}
    </>
  );
}
