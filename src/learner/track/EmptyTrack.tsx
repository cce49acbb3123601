import { useNavigate, useParams } from 'react-router';
import { useAppSelector } from '~/core/store/store';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { selectCompetitionTracks } from '~/core/tracks/selectors';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/Button';
import { addressOf } from '../places';
import { TrackMessage } from './TrackMessage';

/** A track without any module for this learner; it leads to one that has some. */
export function EmptyTrack({ track }: { track: CompetitionTrack }) {
  const t = useTranslate();
  const navigate = useNavigate();
  const { competitionId } = useParams();
  const other = useAppSelector(selectCompetitionTracks).find(
    ({ trackId, round }) => trackId !== track.trackId && round.some(({ roundid }) => roundid),
  );
  return (
    <TrackMessage icon="map" text={t('vyx.track.thereisnomission')}>
      {other && (
        <Button
          type="2"
          icon="arrow-right"
          clickHandler={() => navigate(addressOf('track', { competitionId, trackId: other.trackId }))}
        >
          {other.description}
        </Button>
      )}
    </TrackMessage>
  );
}
