import { useCallback, useEffect, useState } from 'react';
import { sameId } from '~/core/legacy';
import { selectIdentity } from '~/core/store/auth';
import { selectIsFetching, selectServiceError } from '~/core/store/services';
import { type AppThunk, type StoreState, useAppDispatch, useAppSelector } from '~/core/store/store';
import { selectReloadParams } from '~/core/store/ui';
import { type CompetitionTrack, loadCompetitionTracks } from '~/core/tracks/competitionTracks';
import { selectCompetitionTracks } from '~/core/tracks/selectors';
import { loadTracks } from '~/core/tracks/trackLists';
import { useTranslate } from '~/core/translation/translate';

const EVERY_TRACK = 99_999;

const NO_TRACKS: CompetitionTrack[] = [];

/** Right after a change of environment the store still holds the tracks of the one before. */
function selectTracksOf(state: StoreState, competitionId: string): CompetitionTrack[] {
  const [, , loadedId] = selectReloadParams(state, 'competitionTracks');
  return sameId(loadedId, competitionId) ? selectCompetitionTracks(state) : NO_TRACKS;
}

const load =
  (competitionId: string): AppThunk<Promise<void>> =>
  (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    // The page around reads from these how wide and high the track may be.
    dispatch(loadTracks(customerId, competitionId, 0, EVERY_TRACK, '', 'active', 'all', 'Track'));
    return dispatch(loadCompetitionTracks(customerId, userId, competitionId, 'Track'));
  };

/**
 * The environment's tracks, asked for whenever the page opens. What is known from before shows meanwhile, so that
 * a learner who comes back from a module sees the progress move.
 */
export function useEnvironmentTracks(competitionId: string) {
  const dispatch = useAppDispatch();
  // Modules carry the texts of their states, some of which arrive after them.
  useTranslate();
  const [answeredFor, setAnsweredFor] = useState<string>();
  const tracks = useAppSelector((state) => selectTracksOf(state, competitionId));
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'competitionTracks'));
  const hasFailed = useAppSelector((state) =>
    Boolean(selectServiceError(state, 'competitionTracks').message),
  );

  const reload = useCallback(
    () => dispatch(load(competitionId)).then(() => setAnsweredFor(competitionId)),
    [dispatch, competitionId],
  );
  useEffect(() => {
    reload();
  }, [reload]);

  const isAnswered = answeredFor === competitionId && !isFetching;
  return { tracks, reload, hasFailed: isAnswered && hasFailed, isAnswered };
}
