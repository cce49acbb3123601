/*
 * Builds the files that a track's page loads, from the descriptions of the demo maps. A path is
 * split into a folder and a file name, and the folder decides whether the map has layers or is an
 * older one with positions only. Generated scripts and pictures are returned as bytes, shared
 * files as a string with their path, and a path that belongs to no map gives undefined. Callers
 * have to tell these three results apart.
 */
import type { LayerOf, TrackLayer } from '../../src/core/trackMap/layers';
import { DEMO_MAPS, type DemoMap, type DemoPin, HAND_MADE } from './demoMaps';

/** Reads a picture from the file store. */
type ReadDrawing = (path: string) => Uint8Array;

const asDataUrl = (bytes: Uint8Array) => `data:image/svg+xml;base64,${Buffer.from(bytes).toString('base64')}`;

const PHONE = { mobileBgWidth: 414, mobileBgHeight: 736 };

/** Distance from a pin's top left corner to its tip. */
const TIP = { default: [17, 41], hotspot: [28, 44], image: [25, 50], imageByStatus: [12, 48] } as const;

/**
 * The order counts from 1 and doubles as the round's number: a pin without leadsTo opens the round
 * at its own position in the list. Moving pins within a map therefore changes which rounds they
 * open.
 */
function pinOf({ at, leadsTo, shape = { id: 'default' }, hasProgress = false }: DemoPin, order: number) {
  // Maps give the tip, but layers need the top left corner. A flag with its tip at 390, 175 is
  // placed at 378, 127, because its tip lies 12 to the right and 48 down.
  const [x, y] = TIP[shape.id];
  const [desktopX, desktopY, mobileX, mobileY] = at;
  const layer: LayerOf<'pin'> = {
    type: 'pin',
    label: `Pino (${order})`,
    attr: {
      name: 'Pino',
      shape,
      showTrackProgress: hasProgress,
      showStatusIcon: true,
      showRoundNumber: true,
      desktopX: desktopX - x,
      desktopY: desktopY - y,
      mobileX: mobileX - x,
      mobileY: mobileY - y,
      action: leadsTo ?? { id: 'goRound', roundOrder: order },
      allowDelete: true,
    },
    layerId: `pino${String(order).padStart(8, '0')}`,
    countType: order,
  };
  return layer;
}

function layersOf(
  { pictures, size, isFullSize = false, pins, bar, color }: DemoMap,
  readDrawing: ReadDrawing,
): TrackLayer[] {
  // Relies on the order of the pair: the wide picture first, then the narrow one.
  const [desktopBgBinary, mobileBgBinary] = pictures.map((path) => asDataUrl(readDrawing(`${path}.svg`)));
  const [desktopX, desktopY, mobileX, mobileY] = bar;
  return [
    {
      type: 'background',
      label: 'Plano de fundo (1)',
      attr: {
        desktopBgBinary: desktopBgBinary!,
        desktopBgWidth: size[0],
        desktopBgHeight: size[1],
        desktopFitHorizontal: true,
        desktopFitVertical: true,
        desktopFillMaximumImageSize: isFullSize,
        mobileBgBinary: mobileBgBinary!,
        ...PHONE,
        mobileAllowScrollHorizontal: false,
        mobileAllowScrollVertical: true,
      },
      allowDelete: true,
      max: 1,
      layerId: 'fundo0000001',
      countType: 1,
    },
    ...pins.map((pin, index) => pinOf(pin, index + 1)),
    {
      type: 'progressBar',
      label: 'Barra de progresso (1)',
      attr: {
        name: 'Barra de progresso',
        shape: { id: 'default', width: 0, height: 0 },
        desktopX,
        desktopY,
        mobileX,
        mobileY,
        color1: color,
        color2: 'FFFFFF',
      },
      allowDelete: true,
      max: 1,
      layerId: 'barra0000001',
      countType: 1,
    },
    {
      type: 'trackConfig',
      label: 'Configuração da Trilha (1)',
      attr: { showBrieflyInfo: true, customCss: '' },
      allowDelete: false,
      max: 1,
      layerId: 'trilha000001',
      countType: 1,
    },
  ];
}

const placesOf = ({ at }: (typeof HAND_MADE)[string]) =>
  at.map(([left, top, mobileLeft, mobileTop]) => ({
    desktopLeft: `${left}px`,
    desktopTop: `${top}px`,
    mobileLeft: `${mobileLeft}px`,
    mobileTop: `${mobileTop}px`,
  }));

/**
 * 'aurora/trilhas/trilha21502/data.js' gives the folder 'aurora/trilhas/trilha21502' and the name
 * 'data.js'. Files in deeper folders don't match.
 */
const OF_MAP = /^([^/]+\/trilhas\/trilha\d+|_system\/tracks\/\d+)\/([\w-]+\.\w+)$/;

/**
 * Content of a file that belongs to a demo map. For files that all maps share, returns their path among the
 * application's built pages.
 */
export function mapFile(path: string, readDrawing: ReadDrawing): Uint8Array | string | undefined {
  const [, folder = '', name = ''] = path.match(OF_MAP) ?? [];
  const map = DEMO_MAPS[folder];
  if (map) {
    // Among maps with layers only data.js differs; their other files are shared.
    if (name !== 'data.js') return `trackEditor/track/${name}`;
    return Buffer.from(`var data = { "layers": ${JSON.stringify(layersOf(map, readDrawing))} }`);
  }
  const page = HAND_MADE[folder];
  if (!page) return;
  if (name === 'config.js')
    return Buffer.from(`var roundDataSaved = ${JSON.stringify(placesOf(page), null, 2)};`);
  // The index is 0 for the wide picture, 1 for the phone's and -1 for other names. With -1, or on
  // a map without pictures, the result is undefined and the shared file is used.
  const picture = page.pictures?.[['bg_trilha.jpg', 'bg_trilha_mobile.jpg'].indexOf(name)];
  return picture ? readDrawing(`${picture}.svg`) : `track/responsive/${name}`;
}
