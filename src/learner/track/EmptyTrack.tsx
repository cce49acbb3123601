import { useLocation, useNavigate, useParams } from 'react-router';
import { selectIsEditorModeEnabled } from '~/core/editorMode';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { selectCompetitionTracks } from '~/core/tracks/selectors';
import { useTranslate } from '~/core/translation/translate';
import { offerNewRound } from '~/shell/adminParts';
import { Button } from '~/shell/ui/Button';
import { addressOf } from '../places';
import { TrackMessage } from './TrackMessage';

/** A track without any module for this learner; it leads to one that has some, and administrators to a new module. */
export function EmptyTrack({ track }: { track: CompetitionTrack }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { pathname } = useLocation();
  const isEditing = useAppSelector(selectIsEditorModeEnabled);
  const { competitionId } = useParams();
  const other = useAppSelector(selectCompetitionTracks).find(
    ({ trackId, round }) => trackId !== track.trackId && round.some(({ roundid }) => roundid),
  );
  return (
    <TrackMessage icon="map" text={t('vyx.track.thereisnomission')}>
      {isEditing && (
        <Button
          type="1"
          icon="plus"
          clickHandler={() => dispatch(offerNewRound(pathname, { competitionId, trackId: track.trackId }))}
        >
          {t('vyx.admin.editorNavBar.NewMission')}
        </Button>
      )}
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
