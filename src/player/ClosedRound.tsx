import { Navigate } from 'react-router';
import { sameId } from '~/core/legacy';
import { followLink, isRoundClosed } from '~/core/tracks/roundStart';
import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { ActivityStatus } from '~/data/activityStatuses';
import { roundDate } from '~/learner/track/roundTexts';
import { useEnvironmentTracks } from '~/learner/track/useEnvironmentTracks';
import { Spinner } from '~/shell/ui/Spinner';
import { ActivityMessage } from './ActivityMessage';

const CLOSED: string[] = [ActivityStatus.WAITING.status, ActivityStatus.DISPENSADA.status];

interface ClosedRoundProps {
  competitionId: string;
  roundId: string | undefined;
  onBack: () => void;
}

/**
 * A module without activities: it may lead elsewhere, open later, or the learner need not take it. Its track knows.
 */
export function ClosedRound({ competitionId, roundId, onBack }: ClosedRoundProps) {
  const t = useTranslate();
  const formatDate = useFormatDate();
  const { tracks, isAnswered } = useEnvironmentTracks(competitionId);
  const entry = tracks.flatMap(({ round }) => round).find(({ roundid }) => sameId(roundid, roundId));
  if (!entry && !isAnswered) return <Spinner />;
  const link = entry?.typeround === 'link' && followLink(entry);
  // A search finds it by its name, as any other module.
  if (link && link.do === 'open') return <Navigate to={link.address} replace />;
  const isClosed = entry && (isRoundClosed(entry) || CLOSED.includes(entry.roundstatus.status));
  if (!isClosed) return <ActivityMessage kind="empty" />;
  const lines = [entry.roundstatus.longTextStatus, roundDate(entry, t, formatDate)];
  return <ActivityMessage kind="closed" text={lines.filter(Boolean).join('. ')} onBack={onBack} />;
}
