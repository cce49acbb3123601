/*
 * Draws a pin as a button, with the picture, number, icon and progress box that its settings ask
 * for. drawPin derives the status from the map and passes it on to the choice of picture, icon and
 * colors. It also compares it with the status left on the element by the previous drawing, to
 * notice a module that was just completed. A preview uses the pin's label and a sample progress
 * instead of the learner's data.
 */
import type { LayerOf, PinShape } from '~/core/trackMap/layers';
import type { MapText } from '~/core/trackMap/mapTexts';
import { block, setPicture } from './elements';
import { icon, marker } from './icons';
import { isRoundPin, linkedTrackOf, roundOf, type TrackMap, textOf } from './map';
import { pictureOf, sizeOf } from './pixels';
import { DONE, iconOf, OPEN, statusOf } from './status';

type Pin = LayerOf<'pin'>;

/**
 * Pins with other actions are announced with the general link text.
 */
const LINK_TEXTS: Record<string, MapText> = {
  goTrack: 'vyx.trackmap.gotrack',
  goCompetition: 'vyx.trackmap.gocompetition',
  goLeaderboard: 'vyx.trackmap.goleaderboard',
};

/** Name for screen readers: the pin's target and the learner's progress there. */
function nameOf(map: TrackMap, pin: Pin): string {
  if (map.isPreview) return pin.label;
  const round = isRoundPin(pin) ? roundOf(map, pin) : undefined;
  // Empty parts are dropped, so a module without a status text is announced by its name alone.
  if (round) return [round.name, round.roundstatus.textStatus].filter(Boolean).join(', ');
  const text = textOf(map, LINK_TEXTS[pin.attr.action.id] ?? 'vyx.trackmap.golink');
  const { trackName, trackStatus } = linkedTrackOf(map, pin) ?? {};
  return [[text, trackName].filter(Boolean).join(': '), trackStatus].filter(Boolean).join(', ');
}

/**
 * Statuses whose pictures stand in for missing ones, so that learners find modules that they can repeat. A
 * map may hide modules of other statuses by giving them no picture.
 */
const STAND_INS: Record<string, string> = {
  'status-not-done': OPEN,
  'status-reprovada': OPEN,
  'status-fora-prazo': OPEN,
  'status-aguardando-correcao': DONE,
  'status-fora-prazo-aprovado': DONE,
};

function pictureOfShape({ id, imageBinary, imageBinaryByStatus }: PinShape, status: string): string {
  if (id === 'image') return pictureOf(imageBinary);
  if (id !== 'imageByStatus') return '';
  return pictureOf(imageBinaryByStatus?.[status] || imageBinaryByStatus?.[STAND_INS[status] ?? '']);
}

/** Box with the learner's progress in the linked track. */
function trackProgress(map: TrackMap, pin: Pin): HTMLElement[] {
  const { trackId } = pin.attr.action;
  if (!pin.attr.showTrackProgress || !trackId) return [];
  const text = map.isPreview
    ? `0% ${textOf(map, 'vyx.trackProgress.completed')}`
    : linkedTrackOf(map, pin)?.trackStatus;
  // Outside a preview, a pin without a linked track or status text gets no box.
  if (!text) return [];
  const box = block(`trackProgress trackProgress-${trackId}`, text);
  box.id = `trackProgress-${trackId}`;
  return [box];
}

/** Draws a pin, or updates the drawn one. */
export function drawPin(element: HTMLElement, map: TrackMap, pin: Pin, isMobile: boolean) {
  const { shape, action, showRoundNumber, showStatusIcon, showTrackProgress } = pin.attr;
  const status = statusOf(map, pin);
  const isToRound = isRoundPin(pin);
  // Must run before the next line overwrites the old status. On the first drawing there is none,
  // and DONE takes its place, so modules completed earlier aren't marked as new.
  const isNew = status === DONE && (element.dataset.status ?? DONE) !== DONE;
  element.dataset.status = status;

  element.id = pin.layerId;
  // This drops all earlier classes, so marks must be added afterwards, and "pin--just-done" lasts
  // only until the next drawing.
  element.className = `pin unselectable shape-${shape.id} ${status}`;
  if (map.isPreview) element.classList.add(`shape-${shape.id}--inEditor`);
  if (isNew) element.classList.add('pin--just-done');
  element.setAttribute('js-element', 'round');
  element.setAttribute('role', 'button');
  element.setAttribute('aria-label', nameOf(map, pin));
  // The role alone doesn't make the element reachable by keyboard.
  element.tabIndex = 0;

  const hasSize = shape.id !== 'default';
  // An empty value removes a size that was set for another shape and leaves it to the style sheet.
  element.style.width = hasSize ? sizeOf(isMobile ? shape.mobileWidth : shape.width) : '';
  element.style.height = hasSize ? sizeOf(isMobile ? shape.mobileHeight : shape.height) : '';
  setPicture(element, pictureOfShape(shape, status));

  const number = showRoundNumber && isToRound ? String(action.roundOrder ?? '') : '';
  const drop = block('shape', marker());
  drop.setAttribute('js-element', 'shape');
  drop.querySelector('path')?.classList.add(`fill-${status}`);
  // Apart from modules, only track pins that also show their progress get an icon.
  const hasIcon = showStatusIcon && (isToRound || (action.id === 'goTrack' && showTrackProgress));
  // Replacing all children keeps a redraw from adding a second icon or box.
  element.replaceChildren(
    block('circle', number),
    drop,
    ...(hasIcon ? [block(`roundStatusIcon color-${status}`, icon(iconOf(status)))] : []),
    ...trackProgress(map, pin),
  );
}
