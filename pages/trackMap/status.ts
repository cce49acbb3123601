import type { TrackLayer } from '~/core/trackMap/layers';
import type { IconName } from './icons';
import { isRoundPin, linkedTrackOf, roundOf, type TrackMap } from './map';

export const OPEN = 'status-ativa';
export const DONE = 'status-aprovada';

/** Icons by the style class of a module's or track's status. */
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

/** Style class for a pin's status. For pins of modules, the application sends the class. */
export function statusOf(map: TrackMap, layer: TrackLayer): string {
  if (isRoundPin(layer)) return roundOf(map, layer)?.roundstatus.status || OPEN;
  const showsProgress = layer.type === 'pin' && layer.attr.showTrackProgress;
  return showsProgress && linkedTrackOf(map, layer)?.percentage === 100 ? DONE : OPEN;
}

/** Hides pins of modules in which the learner doesn't take part. */
export function isHidden(map: TrackMap, layer: TrackLayer): boolean {
  if (map.isPreview || !isRoundPin(layer)) return false;
  return map.rounds !== undefined && (roundOf(map, layer)?.status ?? 'not_participate') === 'not_participate';
}
