import { useEffect } from 'react';
import { useParams } from 'react-router';
import { MOBILE_MAX_WIDTH } from '~/core/device/platform';
import { useWhenOnline } from '~/core/device/useWhenOnline';
import { offerOfflineAnswers } from '~/core/round/offerOfflineAnswers';
import { sendUnsentLocations } from '~/core/round/savedLocations';
import { selectInstanceSettingEnabled } from '~/core/settings';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useWindowSize } from '~/shell/theme/WindowSizeProvider';
import { Header } from './Header';
import { loadHeaderFacts } from './loadHeaderFacts';
import { MainHeader } from './MainHeader';

interface HeadersProps {
  /** the learner is in a module, where nothing leads away from it */
  isPlaying?: boolean;
  /** shows the ways through the environment */
  hasNavigation?: boolean;
  /** outside the environments one header is enough */
  isHome?: boolean;
  /** false where people fill in a form of their own */
  hasSearch?: boolean;
}

/** The headers of a learner's page. A company's search bar brings one of its own, above the classic one. */
export function Headers(props: HeadersProps) {
  const { isPlaying = false, hasNavigation = false, isHome = false, hasSearch = true } = props;
  const dispatch = useAppDispatch();
  const canSearch = useAppSelector((state) => selectInstanceSettingEnabled(state, 'enable_search_bar'));
  const hasMainHeader = canSearch === true && hasSearch;
  // On a phone the ways through the environment are in the bar under the thumb.
  const isNarrow = (useWindowSize()?.windowWidth ?? 0) <= MOBILE_MAX_WIDTH;
  const isAlone = isPlaying || isHome || isNarrow;
  const { competitionId } = useParams();
  useEffect(() => {
    dispatch(loadHeaderFacts(competitionId));
  }, [dispatch, competitionId]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: asks again at the door of a module
  useEffect(() => {
    dispatch(offerOfflineAnswers());
    dispatch(sendUnsentLocations());
  }, [dispatch, isPlaying]);
  // A module asks by itself: its learner may be changing one of them.
  useWhenOnline(() => {
    if (!isPlaying) dispatch(offerOfflineAnswers());
  });
  return (
    <>
      {hasMainHeader && <MainHeader logoVisible={isAlone} />}
      {!(hasMainHeader && isAlone) && (
        <Header navButtonsVisible={hasNavigation && !isPlaying} hasUserMenu={!hasMainHeader} />
      )}
    </>
  );
}
