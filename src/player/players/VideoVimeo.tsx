import Player from '@vimeo/player';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { MediaFailure } from '~/shell/ui/media/MediaFailure';
import type { ActivityPlayerProps } from '../contract';
import { Statement } from '../frame/Statement';
import './question.css';

/** A video of Vimeo in its own player, done once it has been seen to its end. */
export function VideoVimeo({ activity, onActivityCompleted }: ActivityPlayerProps) {
  const { address = '' } = activity;
  const place = useRef<HTMLDivElement>(null);
  const [hasFailed, setHasFailed] = useState(false);
  const finish = useEffectEvent(() => onActivityCompleted(activity, '100'));

  useEffect(() => {
    if (hasFailed || !place.current) return;
    let isShown = true;
    // It takes the place of the element that it is given.
    const frame = document.createElement('div');
    place.current.replaceChildren(frame);
    const player = new Player(frame, { id: address, autoplay: true, responsive: true });
    player.on('ended', () => finish());
    player.ready().catch(() => isShown && setHasFailed(true));
    return () => {
      isShown = false;
      player.destroy().catch(() => undefined);
    };
  }, [address, hasFailed]);

  return (
    <div className="VideoVimeo">
      <div className="VideoVimeo__question color-dark">
        <Statement activity={activity} />
      </div>
      {hasFailed ? (
        <MediaFailure onRetry={() => setHasFailed(false)} />
      ) : (
        <div ref={place} className="VideoVimeo__video" />
      )}
    </div>
  );
}
