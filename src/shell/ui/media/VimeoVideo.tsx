/*
 * Embeds a Vimeo player and swaps it for a retry view if the player never becomes ready. The
 * failure is stored as the address that failed, so another address starts afresh. Retrying clears
 * it, which renders the empty `div` again and lets the effect build a new player.
 */
import Player from '@vimeo/player';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { MediaFailure } from './MediaFailure';
import './VimeoVideo.css';

interface VimeoVideoProps {
  /** id or address of the video */
  address: string;
  autoPlay?: boolean;
  onEnded?: () => void;
}

export function VimeoVideo({ address, autoPlay = false, onEnded }: VimeoVideoProps) {
  const place = useRef<HTMLDivElement>(null);
  const [failedAddress, setFailedAddress] = useState<string>();
  const hasFailed = failedAddress === address;
  // Calls the latest `onEnded` without being a dependency, so a new callback doesn't rebuild the
  // player.
  const end = useEffectEvent(() => onEnded?.());

  useEffect(() => {
    if (hasFailed || !place.current) return;
    // A rejection that arrives after the cleanup must not mark the address as failed.
    let isShown = true;
    const fail = () => isShown && setFailedAddress(address);
    // Created without React, because the player replaces the element.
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
