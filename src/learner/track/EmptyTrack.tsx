import { useLocation, useNavigate, useParams } from 'react-router';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { selectCompetitionTracks } from '~/core/tracks/selectors';
import { useTranslate } from '~/core/translation/translate';
import { selectIsEditorModeEnabled } from '~/core/user/editorMode';
import { offerNewRound } from '~/shell/adminParts';
import { Button } from '~/shell/ui/buttons/Button';
import { EmptyState } from '../layout/EmptyState';
import { addressOf } from '../places';

/**
 * Message for a track without modules for this learner. Links to a track that has some, and lets
 * administrators add a module.
 */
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
    <EmptyState icon="map" text={t('vyx.track.thereisnomission')}>
      {isEditing && (
        <Button
          look="strong"
          icon="plus"
          clickHandler={() => dispatch(offerNewRound(pathname, { competitionId, trackId: track.trackId }))}
        >
          {t('vyx.admin.editorNavBar.NewMission')}
        </Button>
      )}
      {other && (
        <Button
          look="outlined"
          icon="arrow-right"
          clickHandler={() => navigate(addressOf('track', { competitionId, trackId: other.trackId }))}
        >
          {other.description}
        </Button>
      )}
    </EmptyState>
  );
}
