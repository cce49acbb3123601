import { addScript } from '~/shell/widgets/addScript';

interface PublicVideoEvents {
  onStateChange: (event: { data: number }) => void;
  onError: () => void;
}

export interface PublicVideoPlayer {
  destroy(): void;
}

/** What the public video site's own script puts on the page. */
interface PublicVideoScript {
  Player: new (frame: HTMLIFrameElement, options: { events: PublicVideoEvents }) => PublicVideoPlayer;
}

declare global {
  interface Window {
    YT?: Partial<PublicVideoScript>;
    /** called by the script once it is ready, which is later than its own arrival */
    onYouTubeIframeAPIReady?: () => void;
  }
}

export const ENDED = 0;

let ready: Promise<void> | undefined;

/** Loads the site's script with the first video that needs it. */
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
