import { useMemo } from 'react';
import { useWatch } from 'react-hook-form';
import { sameId } from '~/core/legacy';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { isPlain } from './rounds';
import type { RoundValues } from './roundValues';

/** The other modules of the environment that can come first. */
export function useOtherRounds() {
  const rounds = useAppSelector((state) => selectResults(state, 'roundsAll'));
  const own = useWatch<RoundValues>({ name: 'round_id' });
  return useMemo(() => {
    const others = rounds.filter((round) => isPlain(round) && !sameId(round.roundId, own as number));
    return {
      options: [
        { value: '', label: 'vyx.admin.RoundFormV2.SelectModule' },
        ...others.map(({ roundId, trackName, name }) => ({
          value: String(roundId),
          label: `${trackName} - ${name}`,
        })),
      ],
    };
  }, [rounds, own]);
}
