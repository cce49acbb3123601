import { useEffect } from 'react';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { clearGeneralRanking, loadGeneralRanking, selectGeneralRanking } from './generalRanking';
import { useOwnLoad } from './useOwnLoad';

/**
 * Loads the company's best learners. The list is cleared when the page is left, so that no outdated ranking
 * shows later.
 */
export function useGeneralRanking() {
  const dispatch = useAppDispatch();
  const load = useOwnLoad('generalRanking', loadGeneralRanking);
  const rows = useAppSelector(selectGeneralRanking);
  useEffect(
    () => () => {
      dispatch(clearGeneralRanking());
    },
    [dispatch],
  );
  return { load, rows };
}
