import Player from '@vimeo/player';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { MediaFailure } from './MediaFailure';
import './VimeoVideo.css';

interface VimeoVideoProps {
  /** the video's id, or an address of it */
  address: string;
  autoPlay?: boolean;
  onEnded?: () => void;
}

/** A video of Vimeo in its own player. */
export function VimeoVideo({ address, autoPlay = false, onEnded }: VimeoVideoProps) {
  const place = useRef<HTMLDivElement>(null);
  const [failedAddress, setFailedAddress] = useState<string>();
  const hasFailed = failedAddress === address;
  const end = useEffectEvent(() => onEnded?.());

  useEffect(() => {
    if (hasFailed || !place.current) return;
    let isShown = true;
    const fail = () => isShown && setFailedAddress(address);
    // It takes the place of the element that it is given.
    const frame = document.createElement('div');
    place.current.replaceChildren(frame);
    const player = new Player(frame, { id: address, autoplay: autoPlay, responsive: true });
    player.on('ended', () => end());
    player.ready().catch(fail);
    return () => {
      isShown = false;
      player.destroy().catch(() => undefined);
    };
  }, [address, autoPlay, hasFailed]);

  if (hasFailed) return <MediaFailure onRetry={() => setFailedAddress(undefined)} />;
  return <div ref={place} className="VimeoVideo" />;
}
