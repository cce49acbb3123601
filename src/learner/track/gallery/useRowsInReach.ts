import { useCallback, useEffect, useState } from 'react';
import { useLocation } from 'react-router';
import { isNativeApp } from '~/core/device/nativeShell';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { isBackInPlace } from '~/shell/pageScroll';
import { useEndInReach } from '~/shell/ui/behaviour/useEndInReach';

/** The shell shows every row at once. */
const pageSize = () => (isNativeApp() ? 99999 : 50);
/** Rows drawn in one go, so few that scrolling never waits for them. */
const STEP = 5;
/** A row can only come to the top of the window when there are others below it. */
const ROWS_BELOW = 5;

/**
 * The first page of rows, and another whenever the learner comes near the end of them. An address that names a row
 * is led to it. `endRef` belongs behind the last row, while there are more.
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
    // At once: a flight over all the rows before it would load their pictures.
    if (isNamedDrawn && !isBackInPlace())
      document.getElementById(hash.slice(1))?.scrollIntoView({ block: 'start' });
  }, [hash, isNamedDrawn]);

  const watchEnd = useEndInReach(count, drawMore);
  const hasMore = drawn >= count && count < tracks.length;
  return { rows: tracks.slice(0, Math.min(drawn, count)), endRef: hasMore ? watchEnd : undefined };
}
