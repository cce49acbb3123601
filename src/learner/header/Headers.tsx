import { useCallback, useEffect } from 'react';
import { useLocation, useParams } from 'react-router';
import type { Place } from '~/core/addresses/pages';
import { checkLeaving } from '~/core/round/leaveRound';
import { useWaitingAnswers } from '~/core/round/useWaitingAnswers';
import { selectInstanceSettingEnabled } from '~/core/settings';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { HeldNavigation } from '~/shell/leaving/HeldNavigation';
import { useIsPhoneLayout } from '~/shell/theme/WindowSizeProvider';
import { Header } from './Header';
import { loadHeaderFacts } from './loadHeaderFacts';
import { MainHeader } from './MainHeader';

interface HeadersProps {
  /** The learner is in a module, where the header has no links to other pages. */
  isPlaying?: boolean;
  /** Shows links to the environment's pages in `Header`. */
  hasNavigation?: boolean;
  /** Pages outside the environments need only one header. */
  isHome?: boolean;
  /** False on pages where people fill in a form. */
  hasSearch?: boolean;
}

/**
 * The headers of a learner's page: `Header` and, if the company has enabled the search, `MainHeader` above
 * it. Some pages have room for only one.
 */
export function Headers(props: HeadersProps) {
  const { isPlaying = false, hasNavigation = false, isHome = false, hasSearch = true } = props;
  const dispatch = useAppDispatch();
  const canSearch = useAppSelector((state) => selectInstanceSettingEnabled(state, 'enable_search_bar'));
  const hasMainHeader = canSearch === true && hasSearch;
  // On phones, the bottom bar contains the links to the environment's pages.
  const isNarrow = useIsPhoneLayout();
  const isAlone = isPlaying || isHome || isNarrow;
  const { competitionId } = useParams();
  useEffect(() => {
    dispatch(loadHeaderFacts(competitionId));
  }, [dispatch, competitionId]);
  useWaitingAnswers(isPlaying);
  const { pathname } = useLocation();
  const pass = useCallback(
    (to: Place, go: () => void) => {
      if (isPlaying && to.pathname !== pathname) dispatch(checkLeaving(go));
      else go();
    },
    [dispatch, isPlaying, pathname],
  );
  return (
    <HeldNavigation pass={pass}>
      {hasMainHeader && <MainHeader logoVisible={isAlone} searchVisible={!isPlaying} />}
      {!(hasMainHeader && isAlone) && (
        <Header navButtonsVisible={hasNavigation && !isPlaying} hasUserMenu={!hasMainHeader} />
      )}
    </HeldNavigation>
  );
}
