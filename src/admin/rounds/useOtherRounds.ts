/*
 * Builds the select options for a module's prerequisite from the modules in the store, combined
 * with the id in the open form and the prerequisite already stored. The exported hooks share one
 * implementation and differ in the label of the empty option and in sorting.
 */
import { useMemo } from 'react';
import { useWatch } from 'react-hook-form';
import { sameId } from '~/core/legacy';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { storedRound } from './roundRow';
import { isActive, isPlain } from './rounds';
import type { RoundValues } from './roundValues';

/**
 * Options for the module that learners must complete before this one. An inactive module is offered only if
 * it is stored, because it still keeps learners from this one.
 */
function useOthers(none: string, isSorted = false) {
  const t = useTranslate();
  const rounds = useAppSelector((state) => selectResults(state, 'roundsAll'));
  const own = useWatch<RoundValues>({ name: 'round_id' });
  // This is the stored prerequisite, not the one in the form, so an inactive module stays on offer
  // after people pick another one and can be chosen again.
  const stored = useAppSelector((state) => storedRound(state)?.prerequisite);
  return useMemo(() => {
    const others = rounds.filter(
      (round) =>
        isPlain(round) &&
        !sameId(round.roundId, own as number) &&
        (isActive(round) || sameId(round.roundId, stored)),
    );
    const options = others.map((round) => ({
      value: String(round.roundId),
      label: `${round.trackName} - ${round.name}${isActive(round) ? '' : ` (${t('vyx.admin.RoundForm.Inactive')})`}`,
    }));
    // Sorting in place is harmless to the store, because `map` has just made a new array. The
    // empty option is added afterwards and so stays first.
    if (isSorted) options.sort((one, other) => one.label.localeCompare(other.label));
    return { options: [{ value: '', label: none }, ...options] };
  }, [t, rounds, own, stored, none, isSorted]);
}

export const useOtherRounds = () => useOthers('vyx.admin.RoundFormV2.SelectModule');
export const useOtherRoundsByName = () => useOthers('vyx.admin.RoundForm.None', true);
