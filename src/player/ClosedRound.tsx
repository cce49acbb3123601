import { Navigate, useLocation } from 'react-router';
import { sameId } from '~/core/legacy';
import { saveRedirectTo } from '~/core/session/redirectTo';
import { useAppSelector } from '~/core/store/store';
import { followLink, isRoundClosed } from '~/core/tracks/roundStart';
import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { selectIsEditorModeEnabled } from '~/core/user/editorMode';
import { checkUserPermission } from '~/core/user/permissions';
import { ActivityStatus } from '~/data/activityStatuses';
import { roundDate } from '~/learner/track/roundTexts';
import { useEnvironmentTracks } from '~/learner/track/useEnvironmentTracks';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { Spinner } from '~/shell/ui/display/Spinner';
import { ActivityMessage } from './ActivityMessage';

const CLOSED: string[] = [ActivityStatus.WAITING.status, ActivityStatus.DISPENSADA.status];

interface ClosedRoundProps {
  competitionId: string;
  roundId: string | undefined;
  onBack: () => void;
}

/**
 * Explains a module without activities. Its entry in the track tells whether it is a link, opens later or is
 * not required.
 */
export function ClosedRound({ competitionId, roundId, onBack }: ClosedRoundProps) {
  const t = useTranslate();
  const formatDate = useFormatDate();
  const { tracks, isSettled } = useEnvironmentTracks(competitionId);
  const entry = tracks.flatMap(({ round }) => round).find(({ roundid }) => sameId(roundid, roundId));
  if (!entry && !isSettled) return <Spinner />;
  const link = entry?.typeround === 'link' && followLink(entry);
  // A search result can lead here although the module is only a link to another place. The page then
  // redirects to that place.
  if (link && link.do === 'open') return <Navigate to={link.address} replace />;
  const isClosed = entry && (isRoundClosed(entry) || CLOSED.includes(entry.roundstatus.status));
  if (!isClosed) return <EmptyRound {...{ competitionId, roundId }} />;
  const lines = [entry.roundstatus.longTextStatus, roundDate(entry, t, formatDate)];
  return <ActivityMessage kind="closed" text={lines.filter(Boolean).join('. ')} onBack={onBack} />;
}

/** Tells that a module has no activities yet, and lets administrators create the first. */
function EmptyRound(place: Pick<ClosedRoundProps, 'competitionId' | 'roundId'>) {
  const t = useTranslate();
  const { pathname, search } = useLocation();
  const canCreate = useAppSelector(
    (state) => selectIsEditorModeEnabled(state) && checkUserPermission(state, 'activity/add'),
  );
  const openEditor = useEditorRoute();
  function create() {
    saveRedirectTo(pathname + search);
    openEditor('activity/add', { ...place, origin: 'shortcut' });
  }
  const actionButton = { label: t('vyx.admin.Activity.Create'), onClick: create };
  return <ActivityMessage kind="empty" actionButton={canCreate ? actionButton : undefined} />;
}
