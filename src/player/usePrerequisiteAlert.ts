import { useEffect } from 'react';
import { goTrack } from '~/core/round/leaveRound';
import { selectRoundPrerequisite } from '~/core/round/selectors';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { translateAsync } from '~/core/translation/translate';

/** Tells once which module must be done first, and leads back. Answers whether there is one. */
export function usePrerequisiteAlert(competitionId: string): boolean {
  const dispatch = useAppDispatch();
  const { isDone, name } = useAppSelector(selectRoundPrerequisite);
  const isBlocked = isDone === 'false';

  useEffect(() => {
    if (!isBlocked) return;
    dispatch(translateAsync('vyx.activ.warnprereq')).then((text) =>
      dispatch(showAlert({ message: `${text} ${name}.`, onDismiss: () => dispatch(goTrack(competitionId)) })),
    );
  }, [dispatch, isBlocked, name, competitionId]);

  return isBlocked;
}
