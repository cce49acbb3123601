import { useRef, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '../buttons/Button';
import './AudioPlayer.css';
import { MediaFailure } from './MediaFailure';
import { MediaSources, type RecordingAddress } from './MediaSources';

const FORMATS = { wav: 'audio/wav', m4a: 'audio/mp4', mp3: 'audio/mpeg', aac: 'audio/aac' };

interface AudioPlayerProps extends RecordingAddress {
  /** what it is about, for those who do not see where it stands */
  label?: string;
  /** false: it shows how far it is, and can't be paused or moved */
  controls?: boolean;
  autoPlay?: boolean;
  allowPlaybackRate?: boolean;
  /** the extension with which it was uploaded, for those that are not usual */
  extension?: string;
  maxWidth?: number | string;
  onEnded?: () => void;
  /** it can't be played; told each time that this is found out */
  onFailed?: () => void;
}

/** A sound of our own, from whichever of its files the browser can play. */
export function AudioPlayer(props: AudioPlayerProps) {
  const { controls = true, autoPlay = true, allowPlaybackRate = false, maxWidth, onFailed } = props;
  const t = useTranslate();
  const audio = useRef<HTMLAudioElement>(null);
  const address = props.urlApi ?? props.url;
  const [failedAddress, setFailedAddress] = useState<string>();
  const [isPaused, setIsPaused] = useState(true);

  function fail() {
    setIsPaused(true);
    setFailedAddress(address);
    onFailed?.();
  }

  if (failedAddress === address) return <MediaFailure onRetry={() => setFailedAddress(undefined)} />;
  return (
    <div className="AudioPlayer" style={{ maxWidth }}>
      {/* biome-ignore lint/a11y/useMediaCaption: companies upload their recordings without captions */}
      <audio
        // It looks at its sources only once.
        key={address}
        ref={audio}
        aria-label={props.label || t('vyx.ui.recording')}
        controls
        inert={!controls}
        controlsList={allowPlaybackRate ? 'nodownload' : 'nodownload noplaybackrate'}
        autoPlay={autoPlay}
        onContextMenu={(event) => event.preventDefault()}
        onPlay={() => setIsPaused(false)}
        onPause={() => setIsPaused(true)}
        onEnded={props.onEnded}
        // One of its sources alone says little.
        onError={({ target, currentTarget }) => target === currentTarget && fail()}
      >
        <MediaSources {...props} formats={FORMATS} onMissing={fail} />
      </audio>
      {/* Browsers may refuse to start a sound by themselves, and devices pause it for a call. */}
      {!controls && isPaused && (
        <Button icon="play" clickHandler={() => audio.current?.play().catch(() => undefined)}>
          {t('vyx.ui.play')}
        </Button>
      )}
    </div>
  );
}
