/*
 * Shows a welcome alert once the environment's data, the translated text and the settled term
 * together make the person a newcomer; confirming the alert starts the tour.
 */
import { useEffect, useEffectEvent } from 'react';
import { useParams } from 'react-router';
import { postCompetitionMarkAsVisited, selectUserCompetition } from '~/core/environment/userCompetitions';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { showAlert, startTour } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { selectIsTermSettled } from '../acceptanceTerm/termAcceptance';

/** Offers to show newcomers around, once in an environment. */
export function useGreeting() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { competitionId = '' } = useParams();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const { isFirstAccess, showHelp } = useAppSelector(selectUserCompetition);
  const text = t('vyx.admin.SideMenu.welcome');
  const isTermSettled = useAppSelector(selectIsTermSettled);
  const isNewcomer = Boolean(isFirstAccess && showHelp && text && isTermSettled);

  // As an effect event, this reads the newest text and ids when it runs, so a changed translation
  // does not repeat the greeting.
  const greet = useEffectEvent(() => {
    dispatch(showAlert({ message: text, onConfirm: () => dispatch(startTour()), onDismiss: () => {} }));
    // Marks the visit as the alert appears, so dismissing it counts too.
    dispatch(postCompetitionMarkAsVisited(customerId, userId, competitionId));
  });
  useEffect(() => {
    if (isNewcomer) greet();
  }, [isNewcomer]);
}
