import { useEffect } from 'react';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { clearGeneralRanking, loadGeneralRanking, selectGeneralRanking } from './generalRanking';
import { useOwnLoad } from './useOwnLoad';

/** The first places of the company, shown only once they are up to date. */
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
