/*
 * Lets people pick existing rounds and copies them into one given track. Opening it loads the
 * customer's rounds into the store, from where they are selected, stripped of those that `isLink`
 * recognizes, and handed to the picker. Confirming a choice dispatches the copying and then calls
 * `onDone`.
 */
import { useMemo } from 'react';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { PickRecords } from '../kit/list/PickRecords';
import { useScreenLoad } from '../kit/useScreenLoads';
import { duplicateRoundAsync, isLink, loadAllRoundsAddExisting } from './rounds';

interface AddExistingRoundProps {
  /** the track that receives the copies */
  trackId: string;
  onClickOutside: () => void;
  onDone: () => void;
}

const SEARCHED: ('trackName' | 'name' | 'roundId' | 'trackId')[] = [
  'trackName',
  'name',
  'roundId',
  'trackId',
];

/** Copies modules of any environment into a track. */
export function AddExistingRound({ trackId, onClickOutside, onDone }: AddExistingRoundProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  // The entity name must match the one given to `selectResults` below, or the list would show
  // other records than those loaded here.
  const loading = useScreenLoad('roundsAllAddExisting', loadAllRoundsAddExisting(customerId, {}));
  const rounds = useAppSelector((state) => selectResults(state, 'roundsAllAddExisting'));
  return (
    <PickRecords
      {...loading}
      block="AddExistingRound"
      title={t('vyx.admin.AddExistingRound.TitleAddExistingRound')}
      placeholder={t('vyx.admin.AddExistingRound.PlaceholderSearchForId')}
      action={t('vyx.admin.AddExistingRound.BtnAddRound')}
      rows={useMemo(() => rounds.filter((round) => !isLink(round)), [rounds])}
      id="roundId"
      name="name"
      columns={{
        trackId: { label: t('vyx.admin.AddExistingRound.TrackId') },
        trackName: { label: t('vyx.admin.AddExistingRound.TrackName') },
        roundId: { label: t('vyx.admin.AddExistingRound.RoundId') },
        name: { label: t('vyx.admin.AddExistingRound.RoundName') },
      }}
      searched={SEARCHED}
      onPick={(chosen) => {
        const ids = chosen.map(({ roundId }) => roundId);
        // The track is wrapped in a list because the action takes many rounds and many tracks:
        // picking rounds 4 and 9 for track "7" passes [4, 9] and ["7"]. `finally` calls `onDone`
        // even if the promise rejects.
        return dispatch(duplicateRoundAsync(customerId, ids, [trackId])).finally(onDone);
      }}
      onClose={onClickOutside}
    />
  );
}
