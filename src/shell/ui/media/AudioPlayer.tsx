import { useRef, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '../buttons/Button';
import './AudioPlayer.css';
import { MediaFailure } from './MediaFailure';
import { MediaSources, type RecordingAddress } from './MediaSources';

const FORMATS = { wav: 'audio/wav', m4a: 'audio/mp4', mp3: 'audio/mpeg', aac: 'audio/aac' };

interface AudioPlayerProps extends RecordingAddress {
  /** accessible name */
  label?: string;
  /** false only shows the progress, without pausing or seeking */
  controls?: boolean;
  autoPlay?: boolean;
  allowPlaybackRate?: boolean;
  /** extension of the uploaded file, needed unless it is one of the usual formats */
  extension?: string;
  maxWidth?: number | string;
  onEnded?: () => void;
  onFailed?: () => void;
}

/** Plays a stored sound in the first format that the browser supports. */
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

  // Firefox plays no sound, and reports a failure, while the computer has no loudspeakers or headphones.
  if (failedAddress === address)
    return <MediaFailure text="vyx.ui.cannotplaysound" onRetry={() => setFailedAddress(undefined)} />;
  return (
    <div className="AudioPlayer" style={{ maxWidth }}>
      {/* biome-ignore lint/a11y/useMediaCaption: companies upload their recordings without captions */}
      <audio
        // Browsers ignore later changes of a recording's sources, so another address needs a new element.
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
        // Ignores errors of single sources, because the browser may be able to play another one.
        onError={({ target, currentTarget }) => target === currentTarget && fail()}
      >
        <MediaSources {...props} formats={FORMATS} onMissing={fail} />
      </audio>
      {/* Offers a play button, because browsers may block sounds that start automatically, and phones pause
          them for calls. */}
      {!controls && isPaused && (
        <Button icon="play" clickHandler={() => audio.current?.play().catch(() => undefined)}>
          {t('vyx.ui.play')}
        </Button>
      )}
    </div>
  );
}
