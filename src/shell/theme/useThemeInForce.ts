import { useEffect } from 'react';
import { selectIsFetching } from '~/core/store/services';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { selectUi, setThemeName } from '~/core/store/ui';
import { selectThemeName } from './themeName';

/**
 * The theme that dresses the page. It changes when an environment's settings have arrived, not while they load,
 * so that moving on does not undress the page; the home and the sign-in pages have none.
 */
export function useThemeInForce(pathname: string): string | null {
  const dispatch = useAppDispatch();
  const { themeName: inForce } = useAppSelector(selectUi);
  const loadedName = useAppSelector(selectThemeName);
  const isLoading = useAppSelector((state) => selectIsFetching(state, 'competitionSettings'));

  const isUnthemedPage = pathname.includes('/home') || pathname.includes('/login');
  const next = isUnthemedPage ? null : loadedName && !isLoading ? loadedName : inForce;

  useEffect(() => {
    if (next !== inForce) dispatch(setThemeName(next));
  }, [dispatch, next, inForce]);

  return next;
}
