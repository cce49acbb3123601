import { useRef, useState } from 'react';
import { getGeneralCatchError } from '~/core/errors';
import { lastHttpUrl } from '~/core/files/fileAddresses';
import { stripFileExtension } from '~/core/files/fileNames';
import { isTrue } from '~/core/legacy';
import { selectExpandedViewEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { useInterval } from '~/core/useInterval';
import { classNames } from '~/shell/ui/classNames';
import { VideoHtml5 } from '~/shell/ui/media/VideoHtml5';
import { Spinner } from '~/shell/ui/Spinner';
import type { ActivityPlayerProps } from '../contract';
import { useDeviceCopy } from '../device/useDeviceCopy';
import { Statement } from '../frame/Statement';
import './question.css';

const SAVE_MS = 5000;
/** Whoever stops so close to the end has seen the film, and starts again from the beginning. */
const NEARLY_OVER = 5;
const OVER = 1;

function savedPosition(location: string | undefined): number | undefined {
  if (!location) return;
  try {
    return Number(JSON.parse(location).currentTime) || undefined;
  } catch (error) {
    getGeneralCatchError(error);
  }
}

/** A film of the company's own. It goes on where the learner stopped, and is done once they have seen its end. */
export function Video(props: ActivityPlayerProps) {
  const { activity, onActivityCompleted, onActivitySaveLocation, getLocation } = props;
  const { address = '' } = activity;
  const copy = useDeviceCopy(props, 'Video');
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  const [start] = useState(() => savedPosition(getLocation()));
  const [playing, setPlaying] = useState<HTMLVideoElement>();
  const isReported = useRef(false);

  function savePosition() {
    if (!playing || isTrue(activity.isDone)) return;
    const position = Math.round(playing.currentTime);
    const isNearlyOver = Math.round(playing.duration) - position <= NEARLY_OVER;
    onActivitySaveLocation(activity, JSON.stringify({ currentTime: isNearlyOver ? 0 : position }));
  }
  useInterval(savePosition, playing ? SAVE_MS : null);

  function finish() {
    if (isReported.current) return;
    isReported.current = true;
    onActivityCompleted(activity, '100');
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
          />
        )}
      </div>
    </div>
  );
}
