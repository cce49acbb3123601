import { useEffect } from 'react';
import { sendUnsentLocations } from '~/core/round/savedLocations';
import { selectInstanceSettingEnabled } from '~/core/settings';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { Header } from './Header';
import { loadHeaderFacts } from './loadHeaderFacts';
import { MainHeader } from './MainHeader';
import { offerOfflineAnswers } from './offerOfflineAnswers';

interface HeadersProps {
  /** the learner is in a module, where nothing leads away from it */
  isPlaying?: boolean;
  /** shows the ways through the environment */
  hasNavigation?: boolean;
}

/** The headers of a learner's page. A company's search bar brings one of its own, above the classic one. */
export function Headers({ isPlaying = false, hasNavigation = false }: HeadersProps) {
  const dispatch = useAppDispatch();
  const hasMainHeader = useAppSelector(
    (state) => selectInstanceSettingEnabled(state, 'enable_search_bar') === true,
  );
  useEffect(() => {
    dispatch(loadHeaderFacts());
  }, [dispatch]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: asks again at the door of a module
  useEffect(() => {
    dispatch(offerOfflineAnswers());
    dispatch(sendUnsentLocations());
  }, [dispatch, isPlaying]);
  return (
    <>
      {hasMainHeader && <MainHeader logoVisible={isPlaying} />}
      {!(hasMainHeader && isPlaying) && <Header navButtonsVisible={hasNavigation && !isPlaying} />}
    </>
  );
}
