import { useRef, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Icon } from '../display/Icon';
import { MediaFailure } from './MediaFailure';
import { MediaSources, type RecordingAddress } from './MediaSources';
import { PlaybackSpeed } from './PlaybackSpeed';
import './VideoHtml5.css';

const FORMATS = { mp4: 'video/mp4', ogg: 'video/ogg', webm: 'video/webm', mov: 'video/mp4' };

interface VideoHtml5Props extends RecordingAddress {
  /** what it is about, for those who do not see where it stands */
  label?: string;
  /** the extension with which it was uploaded, for those that are not usual */
  extension?: string;
  /** without them a click, Enter or Space pauses and goes on */
  controls?: boolean;
  autoPlay?: boolean;
  /** offers other speeds */
  allowPlaybackRate?: boolean;
  /** seconds from which it plays */
  currentTime?: number;
  maxWidth?: number | string;
  onPlaying?: (video: HTMLVideoElement) => void;
  onTimeUpdate?: (video: HTMLVideoElement) => void;
  onPause?: () => void;
  onEnded?: () => void;
  /** it can't be played; told each time that this is found out */
  onFailed?: () => void;
}

/** A film of our own, from whichever of its files the browser can play. */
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
    // Another try goes on from here.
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
          // It looks at its sources only once.
          key={address}
          ref={video}
          id="video"
          aria-label={props.label || t('vyx.ui.video')}
          playsInline
          controls={controls}
          controlsList="noplaybackrate nodownload"
          autoPlay={autoPlay}
          onContextMenu={(event) => event.preventDefault()}
          // Whatever is loaded starts at the usual speed.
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
          // One of its sources alone says little.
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
