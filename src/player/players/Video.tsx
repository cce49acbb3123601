/*
 * Plays a film, saves the learner's position while it runs and reports completion near its end.
 * `onPlaying` hands over the video element, which starts the timer for `savePosition`; pausing
 * clears it and stops the saving. The saved position returns through `getLocation` the next time
 * the activity is opened. If the film can't be loaded, the round is fetched again, which may bring
 * a new address.
 */
import { useRef, useState } from 'react';
import { useParams } from 'react-router';
import { lastHttpUrl } from '~/core/files/fileAddresses';
import { stripFileExtension } from '~/core/files/fileNames';
import { isTrue, sameId } from '~/core/legacy';
import { logFailure } from '~/core/log';
import { refreshRound } from '~/core/round/loads';
import { isOver } from '~/core/round/selectors';
import { selectExpandedViewEnabled } from '~/core/settings';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useInterval } from '~/core/time/useInterval';
import { classNames } from '~/shell/ui/display/classNames';
import { Spinner } from '~/shell/ui/display/Spinner';
import { VideoHtml5 } from '~/shell/ui/media/VideoHtml5';
import type { ActivityPlayerProps } from '../contract';
import { useDeviceCopy } from '../device/useDeviceCopy';
import { Statement, statementText } from '../frame/Statement';
import './question.css';

const SAVE_MS = 5000;
/** A film left within its last seconds starts from the beginning the next time. */
const NEARLY_OVER = 5;
/**
 * Seconds before the end at which the film counts as watched: a film of 60 seconds completes at
 * 59.
 */
const OVER = 1;

/**
 * Reads the JSON that `savePosition` writes. Text that can't be parsed is logged and treated like
 * no position, so the film still plays.
 */
function savedPosition(location: string | undefined): number | undefined {
  if (!location) return;
  try {
    // A position of 0, a missing one and one that isn't a number all become undefined, which means
    // no place to resume from.
    return Number(JSON.parse(location).currentTime) || undefined;
  } catch (error) {
    logFailure(error);
  }
}

/**
 * A film uploaded by the company. It resumes where the learner stopped, and watching its end completes the
 * activity.
 */
export function Video(props: ActivityPlayerProps) {
  const { round, activity, onActivityCompleted, onActivitySaveLocation, getLocation } = props;
  const { address = '' } = activity;
  const dispatch = useAppDispatch();
  const { competitionId = '' } = useParams();
  const copy = useDeviceCopy(props, 'Video');
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  // Read once, in the state's initialiser, so the positions saved during playback don't move the
  // start of the running film.
  const [start] = useState(() => savedPosition(getLocation()));
  const [playing, setPlaying] = useState<HTMLVideoElement>();
  // A ref changes at once and without a new render, which matters because time updates keep coming
  // during the last second and the end event follows them.
  const isReported = useRef(false);

  function savePosition() {
    // A film watched again after the activity is over leaves the saved position alone.
    if (!playing || isOver(activity, round)) return;
    const position = Math.round(playing.currentTime);
    // For a film of 120 seconds, position 114 leaves 6 and is saved as it is; position 115 leaves
    // 5 and is saved as 0.
    const isNearlyOver = Math.round(playing.duration) - position <= NEARLY_OVER;
    onActivitySaveLocation(activity, JSON.stringify({ currentTime: isNearlyOver ? 0 : position }));
  }
  useInterval(savePosition, playing ? SAVE_MS : null);

  // Reached from both the time updates and the end event; the first call reports and the later
  // ones return.
  function finish() {
    if (isReported.current) return;
    isReported.current = true;
    onActivityCompleted(activity, '100');
  }

  /** Reloads the module, because an administrator may have replaced the film since the module was opened. */
  function findNewer() {
    // Compares attempt ids, so that the reload is tied to the attempt being played.
    const isThisTry = ({ attemptID }: typeof round) => sameId(attemptID, round.attemptID);
    // A failed reload is swallowed: the learner keeps the current page, and no rejection goes
    // unhandled.
    dispatch(refreshRound(competitionId, isThisTry)).catch(() => undefined);
  }

  return (
    <div className="Video">
      <div className="Video__question color-dark">
        <Statement activity={activity} />
        {copy.sign}
      </div>
      <div className={classNames('Video__video', isExpanded && 'Video__video--expandedView')}>
        {copy.isLooking ? (
          <Spinner />
        ) : (
          <VideoHtml5
            label={statementText(activity)}
            url={lastHttpUrl(stripFileExtension(copy.address ?? address))}
            extension={address.split('.').pop()}
            controls={isTrue(activity.showControls)}
            autoPlay={isTrue(activity.autoPlay)}
            allowPlaybackRate={isTrue(activity.allowPlaybackRate)}
            currentTime={start}
            onPlaying={setPlaying}
            onPause={() => setPlaying(undefined)}
            onTimeUpdate={({ duration, currentTime }) => duration - currentTime <= OVER && finish()}
            onEnded={finish}
            onFailed={findNewer}
          />
        )}
      </div>
    </div>
  );
}
