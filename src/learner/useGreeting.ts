import { useEffect, useEffectEvent, useRef } from 'react';
import { useParams } from 'react-router';
import { postCompetitionMarkAsVisited, selectUserCompetition } from '~/core/environment/userCompetitions';
import { selectIdentity } from '~/core/store/auth';
import { selectIsFetching } from '~/core/store/services';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { showAlert, startTour } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { selectIsTermSettled } from './acceptanceTerm/termAcceptance';

/** Offers newcomers a tour, once in each environment, as soon as the page is shown. */
export function useGreeting(isPageShown: boolean) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { competitionId = '' } = useParams();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const { isFirstAccess, showHelp } = useAppSelector(selectUserCompetition);
  // Waits until `userCompetition` has loaded again, because older data may wrongly say that this is the first
  // visit.
  const isKnown = !useAppSelector((state) => selectIsFetching(state, 'userCompetition'));
  const text = t('vyx.admin.SideMenu.welcome');
  const isTermSettled = useAppSelector(selectIsTermSettled);
  const isDue = Boolean(isPageShown && isKnown && isFirstAccess && showHelp && text && isTermSettled);
  const wasGreeted = useRef(false);

  const greet = useEffectEvent(() => {
    if (wasGreeted.current) return;
    wasGreeted.current = true;
    dispatch(showAlert({ message: text, onConfirm: () => dispatch(startTour()), onDismiss: () => {} }));
    dispatch(postCompetitionMarkAsVisited(customerId, userId, competitionId));
  });
  useEffect(() => {
    if (isDue) greet();
  }, [isDue]);
}
