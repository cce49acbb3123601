import { useCallback } from 'react';
import { useNavigate } from 'react-router';
import { selectCurrentRound } from '~/core/round/currentRound';
import { useAppSelector } from '~/core/store/store';

/** The way back from a module to its track, or to its environment when the module names no track. */
export function useTrackAddress(competitionId: string) {
  const navigate = useNavigate();
  const { trackId } = useAppSelector(selectCurrentRound);
  const trackAddress = trackId
    ? `/competition/${competitionId}/track/${trackId}`
    : `/competition/${competitionId}`;
  const goTrack = useCallback(() => {
    navigate(trackAddress);
  }, [navigate, trackAddress]);
  return { trackAddress, goTrack };
}
