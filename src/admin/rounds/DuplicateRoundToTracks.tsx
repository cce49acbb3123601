/*
 * Lets people pick tracks and copies one given round into them. The tracks are loaded into the
 * store, selected from there and sorted by competition name before the picker shows them.
 * Confirming dispatches the copying for all chosen tracks in one call and then calls `onDone`.
 */
import { sortBy } from 'es-toolkit';
import { useMemo } from 'react';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { selectAllTracks } from '~/core/tracks/trackListSelectors';
import { loadAllValidTracks } from '~/core/tracks/trackLists';
import { useTranslate } from '~/core/translation/translate';
import { MAX_TAKE } from '~/data/listConstants';
import { PickRecords } from '../kit/list/PickRecords';
import { useScreenLoad } from '../kit/useScreenLoads';
import { duplicateRoundAsync } from './rounds';

interface DuplicateRoundToTracksProps {
  roundId: number;
  onClickOutside: () => void;
  onDone: () => void;
}

/**
 * These are the same four fields that the picker shows as columns, so a match can be seen in the
 * row. A track's name is in `description`.
 */
const SEARCHED: ('competitionName' | 'description' | 'competitionId' | 'trackId')[] = [
  'competitionName',
  'description',
  'competitionId',
  'trackId',
];

export function DuplicateRoundToTracks({ roundId, onClickOutside, onDone }: DuplicateRoundToTracksProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  // Asks for a single page from the start, so `MAX_TAKE` limits how many tracks this request can
  // bring.
  const loading = useScreenLoad('tracks__all', loadAllValidTracks({ customerId, skip: 0, take: MAX_TAKE }));
  const tracks = useAppSelector(selectAllTracks);
  return (
    <PickRecords
      {...loading}
      block="DuplicateRoundToTracks"
      title={t('vyx.admin.DuplicateRoundToTracks.TitleDuplicateRound')}
      placeholder={t('vyx.admin.DuplicateRoundToTracks.PlaceholderSearchForId')}
      action={t('vyx.admin.DuplicateRoundToTracks.BtnDuplicateRound')}
      rows={useMemo(() => sortBy(tracks, ['competitionName']), [tracks])}
      id="trackId"
      name="description"
      columns={{
        competitionId: { label: t('vyx.admin.DuplicateRoundToTracks.CompetitionId') },
        competitionName: { label: t('vyx.admin.DuplicateRoundToTracks.CompetitionName') },
        trackId: { label: t('vyx.admin.DuplicateRoundToTracks.TrackId') },
        description: { label: t('vyx.admin.DuplicateRoundToTracks.TrackName') },
      }}
      searched={SEARCHED}
      onPick={(chosen) => {
        const ids = chosen.map(({ trackId }) => trackId);
        // Here the round is the fixed side: round 5 with tracks 8 and 12 chosen passes [5] and [8,
        // 12]. `onDone` also runs after a rejection, which still reaches the picker through the
        // returned promise.
        return dispatch(duplicateRoundAsync(customerId, [roundId], ids)).finally(onDone);
      }}
      onClose={onClickOutside}
    />
  );
}
