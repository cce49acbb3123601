import { useCallback, useEffect, useState } from 'react';
import { useLocation } from 'react-router';
import { isNativeApp } from '~/core/device/nativeShell';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { isBackInPlace } from '~/shell/pageScroll';
import { useEndInReach } from '~/shell/ui/behaviour/useEndInReach';

/**
 * Number of rows to add when the learner reaches the end of the list. The mobile app shows all rows at once.
 */
const pageSize = () => (isNativeApp() ? 99999 : 50);
/** Number of rows drawn at a time. Small steps keep scrolling smooth. */
const STEP = 5;
/**
 * Number of rows to draw below the row that the address names, because the page must be long enough to scroll
 * that row to the top.
 */
const ROWS_BELOW = 5;

/**
 * Shows rows page by page as the learner scrolls, and scrolls to the row that the address names. Attach
 * `endRef` behind the last row.
 */
export function useRowsInReach(tracks: CompetitionTrack[]) {
  const { hash } = useLocation();
  const [wished, setWished] = useState(pageSize);
  const [drawn, setDrawn] = useState(STEP);
  const drawMore = useCallback((count: number) => setWished(count + pageSize()), []);
  const named = tracks.findIndex(({ trackId }) => hash === `#track-${trackId}`);
  const neededForNamed = Math.min(tracks.length, named < 0 ? 0 : named + 1 + ROWS_BELOW);
  const count = Math.min(tracks.length, Math.max(wished, neededForNamed));

  useEffect(() => {
    if (drawn >= count) return;
    const timer = setTimeout(() => setDrawn(drawn + STEP));
    return () => clearTimeout(timer);
  }, [drawn, count]);

  const isNamedDrawn = named >= 0 && drawn >= neededForNamed;
  useEffect(() => {
    // Scrolls to the row that the address names without animation, because scrolling past all other rows
    // would load their pictures.
    if (isNamedDrawn && !isBackInPlace())
      document.getElementById(hash.slice(1))?.scrollIntoView({ block: 'start' });
  }, [hash, isNamedDrawn]);

  const watchEnd = useEndInReach(count, drawMore);
  const hasMore = drawn >= count && count < tracks.length;
  return { rows: tracks.slice(0, Math.min(drawn, count)), endRef: hasMore ? watchEnd : undefined };
}
