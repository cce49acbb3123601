import { useEffect } from 'react';
import { selectUserCompetitions } from '~/core/environment/userCompetitions';
import { sameId } from '~/core/legacy';
import { navigate } from '~/core/navigation';
import { type AppThunk, useAppDispatch } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { addressOf } from '../places';

/** Says so and moves on to the person's first environment, or home when that is this one. */
const leaveForAnother =
  (competitionId: string): AppThunk =>
  (dispatch, getState) => {
    dispatch(showAlert({ message: 'Não existem trilhas atreladas ao seu perfil.' }));
    const [first] = selectUserCompetitions(getState(), 1);
    const isAnother = first && !sameId(first.competitionId, competitionId);
    navigate(isAnother ? addressOf('environment', first) : addressOf('home'), { replace: true });
  };

/** An environment that has no track for this person. */
export function NoTracks({ competitionId }: { competitionId: string }) {
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(leaveForAnother(competitionId));
  }, [dispatch, competitionId]);
  return null;
}
