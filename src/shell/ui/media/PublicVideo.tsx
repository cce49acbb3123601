/*
 * Builds a frame for the video by hand, then hands it to a player from the site's script, which
 * reports the end and errors. A failure replaces the frame by a message; trying again clears the
 * failure, which runs the effect anew.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { appConfig } from '~/core/config';
import { isOnline } from '~/core/device/platform';
import { youtubeVideoId } from '~/core/files/fileAddresses';
import { FILM_PERMISSIONS } from '~/data/framePermissions';
import { MediaFailure } from './MediaFailure';
import './PublicVideo.css';
import { ENDED, loadPublicVideoScript, type PublicVideoPlayer } from './publicVideoPlayer';

interface PublicVideoProps {
  /** address of the video's page */
  address?: string;
  /** accessible name */
  label?: string;
  autoPlay?: boolean;
  onEnded?: () => void;
  onFailed?: () => void;
}

function frameFor(address: string, autoPlay: boolean, title: string) {
  const frame = document.createElement('iframe');
  frame.src = `${address}?enablejsapi=1${autoPlay ? '&autoplay=1' : ''}`;
  frame.title = title;
  frame.allow = FILM_PERMISSIONS.join('; ');
  frame.allowFullscreen = true;
  return frame;
}

/** A video from the public video site, in that site's player. */
export function PublicVideo({ address = '', label, autoPlay = false, onEnded, onFailed }: PublicVideoProps) {
  const place = useRef<HTMLDivElement>(null);
  // Holds the address instead of a flag, so that another address gets its own try without a reset.
  const [failedAddress, setFailedAddress] = useState<string>();
  const hasFailed = failedAddress === address;
  const videoId = youtubeVideoId(address);
  const { publicVideos } = appConfig();
  const title = label || 'YouTube';

  // Effect events call the latest callbacks without being dependencies; otherwise a new function
  // from the parent would restart the video.
  const end = useEffectEvent(() => onEnded?.());
  const fail = useEffectEvent(() => {
    setFailedAddress(address);
    onFailed?.();
  });

  useEffect(() => {
    if (hasFailed) return;
    if (!publicVideos || !videoId || !isOnline()) return fail();
    let player: PublicVideoPlayer | undefined;
    // The script may arrive after the cleanup. This flag then prevents a player for a discarded
    // frame, and a failure report for an old video.
    let isShown = true;
    // Created without React, because the site's script removes the frame by itself.
    const frame = frameFor(`${publicVideos.embedAddress}/${videoId}`, autoPlay, title);
    place.current?.replaceChildren(frame);
    loadPublicVideoScript(publicVideos.scriptAddress)
      .then(({ Player }) => {
        if (!isShown) return;
        const onStateChange = ({ data }: { data: number }) => data === ENDED && end();
        player = new Player(frame, { events: { onStateChange, onError: () => fail() } });
      })
      .catch(() => isShown && fail());
    return () => {
      isShown = false;
      player?.destroy();
    };
  }, [publicVideos, videoId, title, autoPlay, hasFailed]);

  if (!hasFailed) return <div ref={place} className="PublicVideo" />;
  // Without a configuration or video id, another try would fail in the same way, so only other
  // failures, such as a lost network, offer one.
  return <MediaFailure onRetry={publicVideos && videoId ? () => setFailedAddress(undefined) : undefined} />;
}
