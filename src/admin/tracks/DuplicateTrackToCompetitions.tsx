/*
 * Lets an administrator pick competitions from a searchable list and copies one track into all
 * that were picked. The screen load fills the store for the current customer, the rows come from
 * there through a selector, and the state of the load is spread into the list. A pick turns the
 * chosen rows into ids and dispatches the copy, after which the caller is told.
 */
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { duplicateTrackAsync } from '~/core/tracks/trackRecords';
import { useTranslate } from '~/core/translation/translate';
import { loadCompetitions, selectCompetitionRows } from '../environments/environments';
import { PickRecords } from '../kit/list/PickRecords';
import { useScreenLoad } from '../kit/useScreenLoads';

interface DuplicateTrackToCompetitionsProps {
  trackIdToDuplicate: number;
  onClickOutside: () => void;
  /** called after copying, even if only some copies were made */
  onDone: () => void;
}

export function DuplicateTrackToCompetitions(props: DuplicateTrackToCompetitionsProps) {
  const { trackIdToDuplicate, onClickOutside, onDone } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const loading = useScreenLoad('competitions', loadCompetitions(customerId));
  return (
    <PickRecords
      {...loading}
      block="DuplicateTrackToCompetitions"
      title={t('vyx.admin.DuplicateTrackToCompetitions.TitleDuplicateTrack')}
      placeholder={t('vyx.admin.DuplicateTrackToCompetitions.PlaceholderSearchForId')}
      action={t('vyx.admin.DuplicateTrackToCompetitions.BtnDuplicateTrack')}
      rows={useAppSelector(selectCompetitionRows)}
      id="competitionId"
      name="name"
      columns={{
        competitionId: { label: 'ID' },
        name: { label: t('vyx.admin.DuplicateTrackToCompetitions.Name') },
      }}
      searched={SEARCHED}
      onPick={(chosen) => {
        const ids = chosen.map(({ competitionId }) => competitionId);
        // finally runs onDone whether the copying succeeds or fails, so the caller hears of it
        // either way. The promise also goes back to PickRecords. The single track id is wrapped in
        // a list because the action takes a list of tracks.
        return dispatch(duplicateTrackAsync(customerId, [trackIdToDuplicate], ids)).finally(onDone);
      }}
      onClose={onClickOutside}
    />
  );
}

const SEARCHED: ('name' | 'competitionId')[] = ['name', 'competitionId'];
