import { useRef, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Icon } from '../display/Icon';
import { MediaFailure } from './MediaFailure';
import { MediaSources, type RecordingAddress } from './MediaSources';
import { PlaybackSpeed } from './PlaybackSpeed';
import './VideoHtml5.css';

const FORMATS = { mp4: 'video/mp4', ogg: 'video/ogg', webm: 'video/webm', mov: 'video/mp4' };

interface VideoHtml5Props extends RecordingAddress {
  /** accessible name */
  label?: string;
  /** extension of the uploaded file, needed unless it is one of the usual formats */
  extension?: string;
  /** false replaces the controls by a click, Enter or Space to pause and continue */
  controls?: boolean;
  autoPlay?: boolean;
  /** adds a menu for the speed */
  allowPlaybackRate?: boolean;
  /** start time in seconds */
  currentTime?: number;
  maxWidth?: number | string;
  onPlaying?: (video: HTMLVideoElement) => void;
  onTimeUpdate?: (video: HTMLVideoElement) => void;
  onPause?: () => void;
  onEnded?: () => void;
  onFailed?: () => void;
}

/** Plays a stored video in the first format that the browser supports. */
export function VideoHtml5(props: VideoHtml5Props) {
  const { controls = true, autoPlay = true, allowPlaybackRate = false, maxWidth, onFailed } = props;
  const t = useTranslate();
  const video = useRef<HTMLVideoElement>(null);
  const [start, setStart] = useState(props.currentTime);
  const address = props.urlApi ?? props.url;
  const [failedAddress, setFailedAddress] = useState<string>();
  const [isPaused, setIsPaused] = useState(true);
  const [speed, setSpeed] = useState(1);

  function fail() {
    // After a failure, the next try continues at this time of the video.
    setStart(video.current?.currentTime || start);
    setIsPaused(true);
    setFailedAddress(address);
    onFailed?.();
  }

  function pauseOrPlay() {
    if (!video.current?.paused) video.current?.pause();
    else video.current.play().catch(() => undefined);
  }

  function changeSpeed(rate: number) {
    setSpeed(rate);
    if (video.current) video.current.playbackRate = rate;
  }

  if (failedAddress === address) return <MediaFailure onRetry={() => setFailedAddress(undefined)} />;
  return (
    <div className="VideoHtml5" style={{ maxWidth }}>
      <div className="VideoHtml5__picture">
        {/* biome-ignore lint/a11y/useMediaCaption: companies upload their videos without captions */}
        <video
          // Browsers ignore later changes of a recording's sources, so another address needs a new element.
          key={address}
          ref={video}
          id="video"
          aria-label={props.label || t('vyx.ui.video')}
          playsInline
          controls={controls}
          controlsList="noplaybackrate nodownload"
          autoPlay={autoPlay}
          onContextMenu={(event) => event.preventDefault()}
          // Browsers reset the speed whenever they load a video.
          onLoadedMetadata={({ currentTarget }) => {
            currentTarget.playbackRate = speed;
          }}
          onPlay={() => setIsPaused(false)}
          onPlaying={({ currentTarget }) => props.onPlaying?.(currentTarget)}
          onTimeUpdate={({ currentTarget }) => props.onTimeUpdate?.(currentTarget)}
          onPause={() => {
            setIsPaused(true);
            props.onPause?.();
          }}
          onEnded={props.onEnded}
          // Ignores errors of single sources, because the browser may be able to play another one.
          onError={({ target, currentTarget }) => target === currentTarget && fail()}
        >
          <MediaSources {...props} formats={FORMATS} start={start} onMissing={fail} />
        </video>
        {!controls && (
          <button
            type="button"
            className="Play_icon"
            aria-label={t(isPaused ? 'vyx.ui.play' : 'vyx.ui.pause')}
            onClick={pauseOrPlay}
          >
            {isPaused && <Icon name="play" />}
          </button>
        )}
      </div>
      {controls && allowPlaybackRate && <PlaybackSpeed speed={speed} onChange={changeSpeed} />}
    </div>
  );
}
