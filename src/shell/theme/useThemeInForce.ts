import { useEffect } from 'react';
import { selectCompetitionSettingsEntity } from '~/core/settings';
import { selectIsFetching } from '~/core/store/services';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { setThemeName } from '~/core/store/ui';
import { selectThemeName } from './themeName';

/**
 * Name of the theme that the page uses. While another environment's settings load, the previous theme stays,
 * so that the page doesn't lose its look for a moment.
 */
export function useThemeInForce(pathname: string): string | null {
  const dispatch = useAppDispatch();
  const inForce = useAppSelector((state) => state.ui.themeName);
  const loadedName = useAppSelector(selectThemeName);
  const isLoaded = useAppSelector(
    (state) =>
      selectCompetitionSettingsEntity(state).results !== undefined &&
      !selectIsFetching(state, 'competitionSettings'),
  );

  const isUnthemedPage = pathname.includes('/home') || pathname.includes('/login');
  const ofEnvironment = isLoaded ? (loadedName ?? null) : inForce;
  const next = isUnthemedPage ? null : ofEnvironment;

  useEffect(() => {
    if (next !== inForce) dispatch(setThemeName(next));
  }, [dispatch, next, inForce]);

  return next;
}
