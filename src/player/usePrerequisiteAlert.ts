import { useEffect } from 'react';
import { selectRoundPrerequisite } from '~/core/round/selectors';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { translateAsync } from '~/core/translation/translate';

/** Tells which module must be done first, and leads back. */
export function usePrerequisiteAlert(goTrack: () => void) {
  const dispatch = useAppDispatch();
  const { isDone, name } = useAppSelector(selectRoundPrerequisite);
  const isBlocked = isDone === 'false';

  // biome-ignore lint/correctness/useExhaustiveDependencies: said once a visit
  useEffect(() => {
    if (!isBlocked) return;
    dispatch(translateAsync('vyx.activ.warnprereq')).then((text) =>
      dispatch(showAlert({ message: `${text} ${name}.`, onDismiss: goTrack })),
    );
  }, [dispatch, isBlocked]);
}
