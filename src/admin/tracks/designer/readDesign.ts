import { addTrackLayer } from '~/admin/tracks/designer/layerList';
import { newTrackLayer } from '~/core/trackMap/catalogue';
import {
  findLayer,
  type NewLayers,
  numberOf,
  type PinAttributes,
  type TrackLayer,
} from '~/core/trackMap/layers';
import { libraryMapFolder, parseStoredMap } from '~/core/trackMap/storedMap';
import { filesIn, type ReadFile } from './mapFiles';
import { backgroundOf, pictureFor, settingsOf } from './newDesign';

type Place = Pick<PinAttributes, 'desktopX' | 'desktopY' | 'mobileX' | 'mobileY' | 'isMobilePlaceChosen'>;
type NewLayer = NewLayers[keyof NewLayers] | TrackLayer;

const together = (layers: NewLayer[]) => layers.reduce<TrackLayer[]>(addTrackLayer, []);

const pinAt = ({ desktopX, desktopY, mobileX, mobileY, isMobilePlaceChosen }: Place) => {
  const pin = newTrackLayer('pin');
  return { ...pin, attr: { ...pin.attr, desktopX, desktopY, mobileX, mobileY, isMobilePlaceChosen } };
};

/** Adds the sizes of the background pictures, which older maps lack. */
async function withSizes(layer: TrackLayer): Promise<TrackLayer> {
  if (layer.type !== 'background') return layer;
  const { desktopBgBinary, desktopBgWidth, mobileBgBinary, mobileBgWidth } = layer.attr;
  const sizes = await Promise.all([
    desktopBgBinary && !desktopBgWidth ? pictureFor('desktop', desktopBgBinary) : {},
    mobileBgBinary && !mobileBgWidth ? pictureFor('mobile', mobileBgBinary) : {},
  ]);
  return { ...layer, attr: Object.assign({ ...layer.attr }, ...sizes) };
}

/** Reads the map that is stored in `data.js`, and gives its layers new ids. */
async function readMap(read: ReadFile): Promise<TrackLayer[] | undefined> {
  const data = await read('data.js');
  const map = data && parseStoredMap(await data.text());
  if (map?.is === 'unreadable') throw map.error;
  return map?.is === 'map' ? together(await Promise.all(map.layers.map(withSizes))) : undefined;
}

type OldPlace = Record<'desktopLeft' | 'desktopTop' | 'mobileLeft' | 'mobileTop', string>;

function oldPlacesIn(text: string): OldPlace[] | undefined {
  const [, list = ''] = text.match(/^\s*var\s+roundDataSaved\s*=([^;]*)/) ?? [];
  try {
    const places: unknown = JSON.parse(list);
    return Array.isArray(places) ? places : undefined;
  } catch {
    return undefined;
  }
}

/** Turns a hand-made page into a map; `undefined` if the page doesn't tell the places of its modules. */
async function readHandMade(read: ReadFile, isBrief: boolean): Promise<TrackLayer[] | undefined> {
  const config = await read('config.js');
  const places = config && oldPlacesIn(await config.text());
  if (!places) return;
  const pictures = await Promise.all([read('bg_trilha.jpg'), read('bg_trilha_mobile.jpg')]);
  const pins = places.map((place) =>
    pinAt({
      desktopX: numberOf(place.desktopLeft),
      desktopY: numberOf(place.desktopTop),
      mobileX: numberOf(place.mobileLeft),
      mobileY: numberOf(place.mobileTop),
    }),
  );
  return together([await backgroundOf(...pictures), settingsOf(isBrief), ...pins]);
}

/**
 * Reads a track's map from the track's files, for the map editor. Returns `undefined` if the files contain
 * neither a map nor a hand-made page that can become one.
 */
export async function readDesign(read: ReadFile, isBrief: boolean): Promise<TrackLayer[] | undefined> {
  const layers = await readMap(read);
  if (!layers) return readHandMade(read, isBrief);
  return findLayer(layers, 'trackConfig') ? layers : addTrackLayer(layers, settingsOf(isBrief));
}

/**
 * Makes a new map from one of the library, with its pictures, styles and the places of its pins. Targets of
 * the pins are left out: they don't belong to the company.
 */
export async function readTemplate(
  libraryTrackId: string | number,
  isBrief: boolean,
): Promise<TrackLayer[] | undefined> {
  const read = filesIn(libraryMapFolder(libraryTrackId));
  const layers = await readMap(read);
  if (!layers) return readHandMade(read, isBrief);
  const background = findLayer(layers, 'background') ?? newTrackLayer('background');
  const { desktopBgBinary, mobileBgBinary } = background.attr;
  const mobile = mobileBgBinary ? {} : await pictureFor('mobile', desktopBgBinary);
  const styles = await read('custom-track.css');
  return together([
    { ...background, attr: { ...background.attr, ...mobile } },
    settingsOf(isBrief, await styles?.text()),
    ...layers.flatMap((layer) => (layer.type === 'pin' ? [pinAt(layer.attr)] : [])),
  ]);
}
