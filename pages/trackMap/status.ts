import type { TrackLayer } from '~/core/trackMap/layers';
import type { IconName } from './icons';
import { isRoundPin, linkedTrackOf, roundOf, type TrackMap } from './map';

export const OPEN = 'status-ativa';
export const DONE = 'status-aprovada';

/** By style class of a state. */
const ICONS: Record<string, IconName> = {
  [OPEN]: 'exclamation',
  [DONE]: 'check',
  'status-not-done': 'times',
  'status-reprovada': 'check',
  'status-aguardando': 'lock',
  'status-aguardando-correcao': 'hourglass',
  'status-nao-participa': 'minus',
  'status-dispensada': 'ban',
  'status-fora-prazo': 'clock',
  'status-fora-prazo-aprovado': 'clock',
};

export const iconOf = (status: string): IconName => ICONS[status] ?? 'exclamation';

/** The style class of what a pin leads to. The application derives those of modules, for all of its screens. */
export function statusOf(map: TrackMap, layer: TrackLayer): string {
  if (isRoundPin(layer)) return roundOf(map, layer)?.roundstatus.status || OPEN;
  const showsProgress = layer.type === 'pin' && layer.attr.showTrackProgress;
  return showsProgress && linkedTrackOf(map, layer)?.percentage === 100 ? DONE : OPEN;
}

/** Learners see no pin of a module that isn't theirs. */
export function isHidden(map: TrackMap, layer: TrackLayer): boolean {
  if (map.isPreview || !isRoundPin(layer)) return false;
  return map.rounds !== undefined && (roundOf(map, layer)?.status ?? 'not_participate') === 'not_participate';
}
