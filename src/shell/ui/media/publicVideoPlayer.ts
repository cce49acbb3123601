import { addScript } from '~/shell/widgets/addScript';

interface PublicVideoEvents {
  onStateChange: (event: { data: number }) => void;
  onError: () => void;
}

export interface PublicVideoPlayer {
  destroy(): void;
}

/** The part of the video site's script that is used here. */
interface PublicVideoScript {
  Player: new (frame: HTMLIFrameElement, options: { events: PublicVideoEvents }) => PublicVideoPlayer;
}

declare global {
  interface Window {
    YT?: Partial<PublicVideoScript>;
    /** called by the script when it is ready, some time after it has loaded */
    onYouTubeIframeAPIReady?: () => void;
  }
}

export const ENDED = 0;

let ready: Promise<void> | undefined;

/** Loads the video site's script once. */
export async function loadPublicVideoScript(address: string): Promise<PublicVideoScript> {
  if (!window.YT?.Player) {
    ready ??= new Promise((resolve) => {
      window.onYouTubeIframeAPIReady = resolve;
    });
    await addScript(address);
    await ready;
  }
  return window.YT as PublicVideoScript;
}
