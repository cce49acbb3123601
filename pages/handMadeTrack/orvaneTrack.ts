import type { TrackRoundEntry } from '~/core/tracks/competitionTracks';
import { allowedOrigins } from '../framedBy';
import { PageMessenger } from './messengers';
import { RoundInfos } from './roundInfos';
import { RoundStatus } from './roundStatus';
import { Round, showSpot } from './rounds';
import { utilsWith } from './utils';

interface Namespace {
  /** Messenger that all scripts of the page share. */
  Messenger: PageMessenger;
  /** Class for scripts that need a messenger of their own. */
  Messenger2: typeof PageMessenger;
  [module: string]: unknown;
}

declare global {
  interface Window {
    Orvane?: Partial<Namespace>;
  }
}

/** Companies' pages may contain their own version of these classes. */
const Messenger = window.Orvane?.Messenger ?? new PageMessenger('shared');
const Messenger2 = window.Orvane?.Messenger2 ?? PageMessenger;
const Utils = utilsWith(Messenger);

/** Shows the learner's modules at their places on the page, and opens a module on a click. */
const Track = {
  async init({ track }: { track: HTMLElement }) {
    const spots = [...track.querySelectorAll<HTMLElement>('[js-element="round"]')];
    let rounds: TrackRoundEntry[] = [];
    const messenger = new Messenger2('Track');

    Round.setConfig({
      onEnter: (spot) => RoundInfos.show(track, spot),
      onLeave: RoundInfos.hide,
      onClick(spot) {
        const round = rounds.find(({ roundid }) => String(roundid) === spot.getAttribute('en-id'));
        if (round) messenger.sendMessage('roundOnClick', { round });
      },
    });

    const isOffLine = Utils.isOffLine();
    for (const spot of spots) showSpot(spot, isOffLine);
    if (isOffLine) return;

    messenger.setConfig({
      target: window.parent,
      allowedOrigins: await allowedOrigins(),
      receiver(message, param) {
        if (message !== 'setTrackData') return;
        rounds = (param as { trackData?: { round?: TrackRoundEntry[] } }).trackData?.round ?? [];
        Round.update(spots, rounds);
      },
    });
    window.addEventListener('message', messenger.receiveMessage);
    messenger.sendMessage('getTrackData');
  },
};

window.Orvane = {
  ...window.Orvane,
  Utils,
  Messenger,
  Messenger2,
  RoundStatus,
  Round,
  RoundInfos,
  Track,
};
