import type { TrackRoundEntry } from '~/core/tracks/competitionTracks';
import { allowedOrigins } from '../framedBy';
import { PageMessenger } from './messengers';
import { RoundInfos } from './roundInfos';
import { RoundStatus } from './roundStatus';
import { Round, showSpot } from './rounds';
import { utilsWith } from './utils';

interface Namespace {
  /** one for the whole page */
  Messenger: PageMessenger;
  /** one for each use */
  Messenger2: typeof PageMessenger;
  [module: string]: unknown;
}

declare global {
  interface Window {
    Orvane?: Partial<Namespace>;
  }
}

/** A company's page may have brought its own. */
const Messenger = window.Orvane?.Messenger ?? new PageMessenger('shared');
const Messenger2 = window.Orvane?.Messenger2 ?? PageMessenger;
const Utils = utilsWith(Messenger);

/** Fills the places on a page with the learner's modules, and starts the one that is chosen. */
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
