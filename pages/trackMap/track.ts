/*
 * Runs the map page: it holds the one map object, redraws it whenever data arrive, and passes
 * clicks, keys and pointer moves on pins to the right helper. Messages from the application reach
 * the map through learn, and requests go out through application.send. The presence of window.data
 * decides between the learner's page, which draws its layers at once, and the designer's preview,
 * which waits for layers to be sent. In both, handlers are registered before listening starts and
 * requests go out last.
 */
import { findLayer, type TrackLayer, wholeLayers } from '~/core/trackMap/layers';
import { trackLinksOf } from '~/core/trackMap/linkedTracks';
import { connect } from './application';
import { choose } from './choose';
import { allowDragging } from './dragging';
import { drawMap } from './drawMap';
import { createInfoBox, keepInPage } from './infoBox';
import type { TrackMap } from './map';

declare global {
  interface Window {
    /** Content of the map's `data.js`; undefined in the designer. */
    data?: { layers?: unknown[] };
  }
}

/**
 * Looked up once, so both elements must be in the page before this module runs.
 */
const root = document.getElementById('layers')!;
const container = document.getElementById('container')!;
const infoBox = createInfoBox();
const application = connect();
/**
 * This object is changed in place and never replaced, so draw and the handlers see the latest
 * data.
 */
const map: TrackMap = { layers: wholeLayers(window.data?.layers ?? []), isPreview: !window.data };

/** Styles of a map that is still being edited. */
const customStyles = document.head.appendChild(document.createElement('style'));

function draw() {
  drawMap(root, map, infoBox.box);
  if (map.isPreview) customStyles.textContent = findLayer(map.layers, 'trackConfig')?.attr.customCss ?? '';
}

/**
 * Replaces just the fields in the message, and each of them as a whole: new rounds leave labels
 * and linked tracks as they were.
 */
function learn(news: Partial<TrackMap>) {
  Object.assign(map, news);
  draw();
}

/**
 * Climbs from the event's target, which may be an icon inside a pin, to the element that carries a
 * layer id. The result is falsy if there is none or if no current layer has that id.
 */
const layerAt = (target: EventTarget | null) => {
  const element = (target as Element | null)?.closest<HTMLElement>('[js-layerid]');
  const id = element?.getAttribute('js-layerid');
  const layer = map.layers.find(({ layerId }) => layerId === id);
  return element && layer && { element, layer };
};

function press({ target }: Event) {
  const found = layerAt(target);
  if (found) choose(map, found.layer, application.send);
}

function tell({ target }: Event) {
  const found = layerAt(target);
  // Also returns when no layer was found, since undefined differs from 'pin' too.
  if (found?.layer.type !== 'pin') return;
  infoBox.show(map, found.layer, found.element);
  const ofTrack = found.element.querySelector<HTMLElement>('.trackProgress');
  if (ofTrack) keepInPage(ofTrack, root);
}

root.addEventListener('click', press);
// Gives pins the keyboard behaviour of buttons. Holding a key down acts once, and preventDefault
// keeps the space bar from scrolling the page.
root.addEventListener('keydown', (event) => {
  if (event.key === 'Escape') infoBox.hide();
  if (event.repeat || (event.key !== 'Enter' && event.key !== ' ')) return;
  event.preventDefault();
  press(event);
});
// These events bubble, unlike pointerenter and focus, so listeners on the root cover pins that are
// drawn later.
for (const type of ['pointerover', 'focusin']) root.addEventListener(type, tell);
for (const type of ['pointerout', 'focusout']) root.addEventListener(type, infoBox.hide);
window.addEventListener('resize', draw);

application.on<Pick<TrackMap, 'labels'>>('receiveLabels', ({ labels }) => learn({ labels }));

if (map.isPreview) {
  application.on<{ layers?: TrackLayer[] }>('sendTrackEditorData', ({ layers = [] }) => learn({ layers }));
  application.listen();
  application.send('requestTrackEditorData');
  application.send('requestLabels');
  allowDragging(
    container,
    (id) => map.layers.find(({ layerId }) => layerId === id),
    (layer) => application.send('updateLayer', layer),
  );
} else {
  draw();
  application.on<{ trackData?: { round?: TrackMap['rounds'] } }>('setTrackData', ({ trackData }) =>
    learn({ rounds: trackData?.round ?? [] }),
  );
  application.on<TrackMap['linkedTracks']>('setAllTracksStatus', (linkedTracks) => learn({ linkedTracks }));
  application.listen();
  application.send('getTrackData');
  // Sends only the links, because the layers contain large pictures.
  const links = trackLinksOf(map.layers).map((action) => ({ type: 'pin', attr: { action } }));
  application.send('getAllTracksStatus', { trackEditorData: { layers: links } });
  application.send('requestLabels');
  const background = findLayer(map.layers, 'background');
  if (background) {
    // Takes both pictures out, so that the message carries just the remaining background settings.
    const { desktopBgBinary, mobileBgBinary, ...trackBgData } = background.attr;
    application.send('retrieveBackgroundImageDetails', { trackBgData });
  }
}
