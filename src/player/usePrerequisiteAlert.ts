import { useEffect } from 'react';
import { goTrack } from '~/core/round/leaveRound';
import type { Round } from '~/core/round/payload';
import { isBlocked } from '~/core/round/prerequisite';
import { useAppDispatch } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { translateAsync } from '~/core/translation/translate';

/**
 * Shows an alert that names the module to do first, and leads back to the track. Returns whether there is
 * such a module.
 */
export function usePrerequisiteAlert(round: Partial<Round>, competitionId: string): boolean {
  const dispatch = useAppDispatch();
  const isWaiting = isBlocked(round);
  const name = round.PREREQUISITE?.name;

  useEffect(() => {
    if (!isWaiting) return;
    dispatch(translateAsync('vyx.activ.warnprereq')).then((text) =>
      dispatch(showAlert({ message: `${text} ${name}.`, onDismiss: () => dispatch(goTrack(competitionId)) })),
    );
  }, [dispatch, isWaiting, name, competitionId]);

  return isWaiting;
}
