/*
 * Turns the choice of a layer into a message for the application or a new browser tab. In a
 * preview, a choice just selects the layer. Otherwise only pins react: LEAD holds what each action
 * does, while `choose` handles modules, because finding them takes the map.
 */
import { mayOpen } from '~/core/addresses/addresses';
import type { PinAction, TrackLayer } from '~/core/trackMap/layers';
import { roundOf, type TrackMap } from './map';

type Send = (message: string, param?: unknown) => void;

/**
 * The ids 0 and "0" count as no target, like a missing one.
 */
const isGiven = (id: string | number | undefined) => id !== undefined && id !== '' && Number(id) !== 0;

const LEAD: Record<PinAction['id'], (action: PinAction, send: Send) => void> = {
  // Never called, because `choose` opens modules itself.
  goRound: () => {},
  goTrack({ trackId, competitionId }, send) {
    if (!isGiven(trackId)) return;
    if (isGiven(competitionId)) send('goCompetitionWithTrack', { trackId, competitionId });
    else send('goTrack', { trackId });
  },
  goCompetition({ competitionId }, send) {
    if (isGiven(competitionId)) send('goCompetition', { competitionId });
  },
  goLeaderboard: ({ competitionId }, send) => send('goLeaderboard', { competitionId }),
  goInternalUrl: ({ url }, send) => send('goInternalUrl', { url }),
  goExternalUrl({ url }) {
    const address = url?.trim().replace(/^(?=www\.)/i, 'https://');
    if (address && mayOpen(address)) window.open(address, '_blank', 'noopener');
  },
};

/** Handles a click or key press on a layer. */
export function choose(map: TrackMap, layer: TrackLayer, send: Send) {
  if (map.isPreview) send('selectLayer', layer.layerId);
  else if (layer.type === 'pin') {
    const round = roundOf(map, layer);
    // A pin whose action has no entry in LEAD does nothing.
    if (layer.attr.action.id !== 'goRound') LEAD[layer.attr.action.id]?.(layer.attr.action, send);
    else if (round) send('roundOnClick', { round });
  }
}
