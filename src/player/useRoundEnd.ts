import { useState } from 'react';
import { sameId } from '~/core/legacy';
import { useLoads } from '~/core/requests/useLoad';
import { listOfflineAnswers } from '~/core/round/offlineAnswers';
import type { Round } from '~/core/round/payload';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { loadCompetitionTracks } from '~/core/tracks/competitionTracks';
import { selectTracksOfCompetition } from '~/core/tracks/selectors';

/**
 * Tells whether the learner has just finished the module, or has opened a finished module, which some tracks
 * don't allow. While `isLoading`, the device's copy may call a module open that the learner has finished on
 * another device. Callers pass false while the learner's own answer is on its way, because that proves that
 * the module was open.
 */
export function useRoundEnd(
  competitionId: string,
  roundId: string,
  { status }: Partial<Round>,
  isLoading: boolean,
) {
  const owner = useAppSelector(selectIdentity);
  const [wasOpen, setWasOpen] = useState(() =>
    listOfflineAnswers(owner).some((answer) => sameId(answer.roundId, roundId)),
  );
  if (!isLoading && !wasOpen && (status === 'current' || status === 'not_done')) setWasOpen(true);
  const isDone = status === 'done';
  const looksBack = isDone && !wasOpen;

  const tracks = useAppSelector((state) => selectTracksOfCompetition(state, competitionId));
  const entry = tracks.flatMap(({ round }) => round).find(({ roundid }) => sameId(roundid, roundId));
  const load = loadCompetitionTracks(owner.customerId, owner.userId, competitionId, 'Track');
  const requested = useLoads(looksBack && !entry ? [{ entity: 'competitionTracks', load }] : []);
  return {
    isJustDone: isDone && wasOpen,
    isAsking: looksBack && !entry && requested.status === 'loading',
    isClosed: looksBack && entry?.allowreview === 'false',
  };
}
