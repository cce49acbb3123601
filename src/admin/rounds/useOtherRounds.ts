import { useMemo } from 'react';
import { useWatch } from 'react-hook-form';
import { sameId } from '~/core/legacy';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { isPlain } from './rounds';
import type { RoundValues } from './roundValues';

/** Options for the module that learners must complete before this one. */
function useOthers(none: string, isSorted = false) {
  const rounds = useAppSelector((state) => selectResults(state, 'roundsAll'));
  const own = useWatch<RoundValues>({ name: 'round_id' });
  return useMemo(() => {
    const others = rounds.filter((round) => isPlain(round) && !sameId(round.roundId, own as number));
    const options = others.map(({ roundId, trackName, name }) => ({
      value: String(roundId),
      label: `${trackName} - ${name}`,
    }));
    if (isSorted) options.sort((one, other) => one.label.localeCompare(other.label));
    return { options: [{ value: '', label: none }, ...options] };
  }, [rounds, own, none, isSorted]);
}

export const useOtherRounds = () => useOthers('vyx.admin.RoundFormV2.SelectModule');
export const useOtherRoundsByName = () => useOthers('vyx.admin.RoundForm.None', true);
