/*
 * Follows the environment's training jobs and shows a notice once one has been seen running. Each
 * change in the number of ended jobs reloads the tracks, so that finished content appears while
 * the others still run.
 */
import { useEffect, useState } from 'react';
import { isJobRunning, useTrainingJobs } from '~/core/jobs/useTrainingJobs';
import { reloadData } from '~/core/requests/reload';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';
import './TrainingNotice.css';

/**
 * Shows the progress while the AI assistant still creates activities and pictures for the environment, and
 * reloads the tracks.
 */
export function TrainingNotice({ competitionId }: { competitionId: string }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const jobs = useTrainingJobs(competitionId);
  // Never goes back to false, so the notice outlasts the last job. Jobs that had all ended before
  // the page opened do not bring it up.
  const [wasRunning, setWasRunning] = useState(false);
  const [isClosed, setIsClosed] = useState(false);
  // Sets state during rendering, which React answers by rendering again at once. The check of
  // `wasRunning` keeps this from looping.
  if (!wasRunning && jobs.some(isJobRunning)) setWasRunning(true);
  const ended = jobs.filter((job) => !isJobRunning(job)).length;
  // With three jobs, `ended` going through 1, 2 and 3 reloads three times.
  useEffect(() => {
    if (wasRunning && ended > 0) dispatch(reloadData('competitionTracks'));
  }, [dispatch, wasRunning, ended]);
  // Closing hides only the notice; the effect above keeps reloading.
  if (!wasRunning || isClosed) return null;

  // One ended job of four gives 25.
  const percent = (ended / jobs.length) * 100;
  return (
    <div className="TrackThumbnailTrack_Notification" role="status">
      <span className="TrackThumbnailTrack_Notification_Item-Message">
        {ended < jobs.length
          ? t('vyx.admin.General.FinishingCreatingTheActivitiesAndBackgroundImages')
          : t('vyx.admin.General.FinishedTheActivitiesAndBackgroundImages')}
      </span>
      <div className="TrackThumbnailTrack_Notification_Item-Close">
        <IconClickable icon="times" onClick={() => setIsClosed(true)} />
      </div>
      <div className="TrackThumbnailTrack_Notification_ProgressBar-Container">
        <ProgressBar percent={`${percent}%`} />
      </div>
    </div>
  );
}
