/*
 * Fills the place of a track that has nothing to play, with up to two ways on. Administrators in
 * editor mode get a button that offers a new module for this track, and learners get a link to
 * another track with modules. The two are decided independently, so both, one or neither may
 * appear.
 */
import { useLocation, useNavigate, useParams } from 'react-router';
import { selectCompetitionSettingEnabled } from '~/core/settings';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { selectCompetitionTracks } from '~/core/tracks/selectors';
import { isGalleryTrack } from '~/core/tracks/trackRules';
import { useTranslate } from '~/core/translation/translate';
import { selectIsEditorModeEnabled } from '~/core/user/editorMode';
import { offerNewRound } from '~/shell/adminParts';
import { Button } from '~/shell/ui/buttons/Button';
import { EmptyState } from '../layout/EmptyState';
import { addressOf } from '../places';

/**
 * Message for a track without modules for this learner. Lets administrators add a module, and links to a
 * track that has some, unless a gallery shows the other tracks, too.
 */
export function EmptyTrack({ track }: { track: CompetitionTrack }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { pathname } = useLocation();
  const isEditing = useAppSelector(selectIsEditorModeEnabled);
  const { competitionId } = useParams();
  // Hides the link only together with a gallery track. The setting alone, or a gallery without it,
  // leaves the link in place.
  const isGrouped = useAppSelector((state) => selectCompetitionSettingEnabled(state, 'show_grouped_tracks'));
  // Takes the first other track with a real module. An entry in round may lack its roundid, so a
  // list that is not empty proves nothing. If no track qualifies, this is undefined and there is
  // no link.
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
      {other && !(isGrouped && isGalleryTrack(track)) && (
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
