/*
 * Lists the learner's tracks with filters and pages. The tracks come from the store, while filters
 * and page number live in the page's address, so a click changes the address and the new render
 * derives the list from it. The order of steps matters: first the filters apply, then `pageOf`
 * cuts out one page, and the card to continue with is chosen from that page.
 */
import { useRef } from 'react';
import { useAppSelector } from '~/core/store/store';
import { loadAllTracksByUser } from '~/core/tracks/trackLists';
import { useTranslate } from '~/core/translation/translate';
import { goToStart } from '~/shell/ui/behaviour/goToStart';
import { Button } from '~/shell/ui/buttons/Button';
import { Pagination } from '~/shell/ui/table/Pagination';
import { EmptyState } from '../../layout/EmptyState';
import { RetryMessage } from '../../RetryMessage';
import { CardsSkeleton } from '../CardsSkeleton';
import { pageOf } from '../paging';
import { useAddressChoices } from '../useAddressChoices';
import { useOwnLoad } from '../useOwnLoad';
import { CardTrail } from './CardTrail';
import './HomeTrackMain.css';
import { selectHomeTracks } from './homeTracks';
import { TrackFilters } from './TrackFilters';

/** The learner's tracks from all environments. */
export function HomeTrackMain() {
  const t = useTranslate();
  const [params, choose] = useAddressChoices();
  const list = useRef<HTMLDivElement>(null);
  // The load state counts only while the store holds no tracks. Tracks that are already there stay
  // visible during a new load and after a failed one.
  const { status, error, loadAgain } = useOwnLoad('tracks__homemain', loadAllTracksByUser);
  const tracks = useAppSelector(selectHomeTracks);
  if (tracks.length === 0) {
    if (status === 'loading') return <CardsSkeleton />;
    if (status === 'failed')
      return <RetryMessage text={t('vyx.home.tracks.loaderror')} error={error} onRetry={loadAgain} />;
    // Reached only if there are no tracks at all. If the filters exclude all tracks, the filters
    // stay visible and a button resets them.
    return <EmptyState icon="map" text={t('vyx.home.tracks.notfound')} />;
  }

  // The presence of the parameter counts, not its value. `choose` writes 1 to switch the filter on
  // and removes the parameter to switch it off.
  const isMandatoryOnly = params.has('mandatory');
  // Each chosen state is a `progress` parameter of its own, and a track needs to match just one of
  // them. No parameter means no restriction. A track with an undefined status is compared as an
  // empty string, so it matches none of the filter buttons and shows while no state is chosen.
  const statuses = params.getAll('progress');
  const found = tracks.filter(
    ({ isMandatory, status }) =>
      (isMandatory || !isMandatoryOnly) && (statuses.length === 0 || statuses.includes(status ?? '')),
  );
  // Without `part` in the address, `get` returns null and `pageOf` receives 0. `totalPages` counts
  // the filtered tracks, not all of them.
  const { shown, currentPage, totalPages } = pageOf(found, Number(params.get('part')));
  // Only the page on view is searched. Without a track in progress there, no button is highlighted
  // and the tour hint goes to the page's first card. Both comparisons below are by identity, so
  // `next` must be an object from `shown`.
  const next = shown.find(({ status }) => status === 'in-progress');
  return (
    <>
      <TrackFilters
        isMandatoryOnly={isMandatoryOnly}
        statuses={statuses}
        found={found.length}
        onChange={(filters) =>
          choose({
            mandatory: filters.isMandatoryOnly ? 1 : undefined,
            progress: filters.statuses,
            // `part` is the page of the list. With changed filters, the list starts at its first page.
            part: undefined,
          })
        }
      />
      <div ref={list} className="TrackMain__BodyCardsSection">
        <div className="Row__Divider" />
        {shown.map((track) => (
          <CardTrail
            key={track.trackId}
            track={track}
            isNext={track === next}
            hasHint={track === (next ?? shown[0])}
          />
        ))}
        {found.length === 0 && (
          <EmptyState icon="filter" text={t('vyx.home.tracks.nomatch')}>
            <Button
              look="outlined"
              clickHandler={() => choose({ mandatory: undefined, progress: undefined })}
            >
              {t('vyx.home.tracks.showall')}
            </Button>
          </EmptyState>
        )}
        {totalPages > 1 && (
          <div className="TrackMain__BodyCardsSection__footer">
            <Pagination
              {...{ currentPage, totalPages }}
              onPageChange={(part) => {
                // Names only `part`, so the filters in the address stay as they are.
                choose({ part });
                goToStart(list.current);
              }}
            />
          </div>
        )}
      </div>
    </>
  );
}
