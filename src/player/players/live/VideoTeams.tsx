/*
 * Shows a class on Teams with its description, a join button, its dates and a note on completion.
 * The meeting's record is loaded through `useActivityRecord` and read from the store, while title,
 * description and completion come from the `activity` prop. The time from `useOutsideCompletion`
 * decides through `isClassOver` whether joining is still possible.
 */
import { isTrue } from '~/core/legacy';
import { selectServiceError } from '~/core/store/services';
import { useAppSelector } from '~/core/store/store';
import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { HtmlContent } from '~/shell/ui/display/HtmlContent';
import { Icon } from '~/shell/ui/display/Icon';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { ActivityMessage } from '../../ActivityMessage';
import type { ActivityPlayerProps } from '../../contract';
import { useActivityRecord } from '../useActivityRecord';
import { JoinButton } from './JoinButton';
import './live.css';
import {
  clearActivityTypeTeams,
  isClassOver,
  loadActivityTypeTeams,
  selectTeamsActivity,
} from './teamsActivity';
import { useOutsideCompletion } from './useOutsideCompletion';

/** A class on Microsoft Teams, which learners can join until it ends. */
export function VideoTeams({ activity }: ActivityPlayerProps) {
  const t = useTranslate();
  const formatDate = useFormatDate();
  // `load` is kept for the error message below, where it serves as the retry.
  const { isLoading, load } = useActivityRecord(
    activity.activityId,
    loadActivityTypeTeams,
    clearActivityTypeTeams,
  );
  const { teams_activity: meeting } = useAppSelector(selectTeamsActivity);
  const error = useAppSelector((state) => selectServiceError(state, 'activityTypeTeams'));
  // One hook call serves two ends: it follows the completion of the activity, and its result is
  // the time against which the class is checked.
  const now = useOutsideCompletion(activity);
  const isOver = useAppSelector((state) => isClassOver(state, now));

  if (isLoading) return <Spinner />;
  // Title and description don't depend on the meeting's record, so they stay in view when it fails
  // to load. The error then replaces the join button, the dates and the note together. Which note
  // appears depends on `isDone` alone and not on the end of the class, so a class that is over can
  // still show the information text.
  return (
    <div className="VideoTeams">
      <h2 className="VideoTeams__title">{activity.title}</h2>
      <HtmlContent className="VideoTeams__description" html={activity.question ?? ''} />
      {error.message !== undefined ? (
        <ActivityMessage kind="error" error={error} onRetry={load} />
      ) : (
        <>
          <JoinButton service="teams" activity={activity} disabled={isOver} />
          <dl className="VideoTeams__Dates">
            <dt>{t('vyx.ui.meetingstart')}</dt>
            <dd>{formatDate(meeting.start_date)}</dd>
            <dt>{t('vyx.ui.meetingend')}</dt>
            <dd>{formatDate(meeting.end_date)}</dd>
          </dl>
          {isTrue(activity.isDone) ? (
            <MessageAlert type="success">{t('vyx.activ.qrcode.success')}</MessageAlert>
          ) : (
            <p className="VideoTeams__Information">
              <Icon name="info-circle" /> {t('vyx.admin.VideoTeams.Information')}
            </p>
          )}
        </>
      )}
    </div>
  );
}
