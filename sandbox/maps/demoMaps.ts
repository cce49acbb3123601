import type { PinAction, PinShape } from '../../src/core/trackMap/layers';

/** Position on a large screen and on a phone. */
type Place = [x: number, y: number, mobileX: number, mobileY: number];

/** A pin, positioned by its tip. */
export interface DemoPin {
  at: Place;
  leadsTo?: PinAction;
  shape?: PinShape;
  /** Shows the learner's progress at the place to which the pin leads. */
  hasProgress?: boolean;
}

export interface DemoMap {
  /** Paths of the pictures in the file store, for a large screen and for a phone. */
  pictures: [wide: string, narrow: string];
  size: [width: number, height: number];
  /** Gives the page the size of the picture. */
  isFullSize?: boolean;
  pins: DemoPin[];
  /** Position of the progress bar. */
  bar: Place;
  /** Colour of the progress bar as six hexadecimal digits. */
  color: string;
}

const drawingOf = (drawing: string) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 50 50">${drawing}</svg>`)}`;

const flag = (color: string) =>
  drawingOf(
    `<path d="M12 48V4" stroke="#5b3d24" stroke-width="4" stroke-linecap="round"/><path d="M14 5h30l-8 10 8 10H14z" fill="${color}" stroke="#fff" stroke-width="2"/>`,
  );

const FLAG_SIZE = { width: 50, height: 50, mobileWidth: 50, mobileHeight: 50 };

/** A flag whose colour shows the module's status. */
const FLAG: PinShape = {
  id: 'imageByStatus',
  ...FLAG_SIZE,
  imageBinaryByStatus: {
    'status-ativa': flag('#ffc107'),
    'status-aprovada': flag('#00a33a'),
    'status-not-done': flag('#b90000'),
    'status-reprovada': flag('#b90000'),
    'status-aguardando': flag('#999'),
    'status-aguardando-correcao': flag('#00a2d3'),
    'status-nao-participa': null,
    'status-dispensada': flag('#999'),
    'status-fora-prazo': flag('#b90000'),
    'status-fora-prazo-aprovado': flag('#00a33a'),
  },
};

const BALLOON: PinShape = {
  id: 'image',
  ...FLAG_SIZE,
  imageBinary: drawingOf(
    '<path d="M25 3c10 0 16 7 16 15S31 34 28 38h-6C19 34 9 26 9 18S15 3 25 3z" fill="#c2553a" stroke="#fff" stroke-width="2"/><path d="M25 4c4 4 6 9 6 14s-2 14-4 20h-4c-2-6-4-15-4-20s2-10 6-14z" fill="#fbeecb"/><path d="M21 41h8v7h-8z" fill="#7b5a3c"/>',
  ),
};

const TROPHY: PinShape = { id: 'hotspot', width: 56, height: 56, mobileWidth: 56, mobileHeight: 56 };

const toTrack = (trackId: number): PinAction => ({ id: 'goTrack', trackId: String(trackId) });

const METHODS: Pick<DemoMap, 'pictures' | 'size' | 'color'> = {
  pictures: ['aurora/mapas/metodos', 'aurora/mapas/metodos-celular'],
  size: [713, 496],
  color: '7B4A2F',
};

/** Demo maps, keyed by their folder in the file store. */
export const DEMO_MAPS: Record<string, DemoMap> = {
  // A map with pins of every shape and links of every kind.
  'aurora/trilhas/trilha21501': {
    pictures: ['aurora/mapas/expedicao', 'aurora/mapas/expedicao-celular'],
    size: [713, 496],
    color: '7B4A2F',
    bar: [20, 20, 190, 700],
    pins: [
      { at: [95, 415, 85, 660] },
      { at: [130, 215, 330, 500] },
      { at: [255, 120, 90, 340] },
      { at: [390, 175, 250, 300], shape: FLAG },
      { at: [400, 400, 230, 130], leadsTo: toTrack(21502), hasProgress: true },
      { at: [520, 110, 340, 210], leadsTo: { id: 'goCompetition', competitionId: '202' }, shape: BALLOON },
      { at: [628, 132, 330, 75], leadsTo: { id: 'goLeaderboard' }, shape: TROPHY },
      { at: [610, 320, 110, 220], leadsTo: { id: 'goInternalUrl', url: '/competition/215/achievements' } },
      { at: [630, 420, 85, 110], leadsTo: { id: 'goExternalUrl', url: 'https://example.com/' } },
    ],
  },
  'aurora/trilhas/trilha21502': {
    ...METHODS,
    bar: [480, 450, 20, 20],
    pins: [
      { at: [120, 130, 100, 640] },
      { at: [210, 370, 250, 420] },
      { at: [610, 130, 200, 110], leadsTo: toTrack(21501), hasProgress: true },
    ],
  },
  // The picture of this map is larger than the space that maps usually have.
  'aurora/trilhas/trilha21503': {
    pictures: ['aurora/mapas/atlas', 'aurora/mapas/metodos-celular'],
    size: [1100, 620],
    isFullSize: true,
    color: '7B4A2F',
    bar: [850, 570, 20, 20],
    pins: [
      { at: [340, 330, 250, 420], leadsTo: toTrack(21501), hasProgress: true },
      { at: [760, 220, 290, 230], leadsTo: toTrack(21502), hasProgress: true },
    ],
  },
  'veloz/trilhas/trilha41601': {
    pictures: ['veloz/mapas/rota', 'veloz/mapas/rota-celular'],
    size: [890, 496],
    color: '3D68C4',
    bar: [20, 20, 190, 700],
    pins: [
      { at: [90, 410, 85, 660] },
      { at: [320, 260, 320, 500] },
      { at: [170, 170, 100, 330], shape: FLAG },
      { at: [500, 150, 290, 300], leadsTo: toTrack(41602), hasProgress: true },
      { at: [480, 410, 330, 190], leadsTo: { id: 'goCompetition', competitionId: '402' }, shape: BALLOON },
      { at: [650, 420, 210, 140], leadsTo: { id: 'goLeaderboard' }, shape: TROPHY },
      { at: [800, 130, 320, 80], leadsTo: { id: 'goInternalUrl', url: '/competition/416/achievements' } },
      { at: [800, 370, 85, 110], leadsTo: { id: 'goExternalUrl', url: 'https://example.com/' } },
    ],
  },
  '_system/tracks/1': {
    ...METHODS,
    bar: [480, 450, 20, 20],
    pins: [{ at: [120, 130, 100, 640] }, { at: [210, 370, 250, 420] }, { at: [520, 270, 290, 230] }],
  },
};

/**
 * Older maps without layers, keyed by their folder: only pictures and the positions of the modules. Maps
 * without `pictures` show the default pictures from `pages/handMadeTrack`.
 */
export const HAND_MADE: Record<string, { pictures?: [wide: string, narrow: string]; at: Place[] }> = {
  'aurora/trilhas/trilha21504': {
    at: [
      [365, 200, 240, 290],
      [266, 294, 80, 445],
      [200, 408, 5, 600],
    ],
  },
  '_system/tracks/2': {
    pictures: ['aurora/mapas/expedicao', 'aurora/mapas/expedicao-celular'],
    at: [
      [70, 390, 60, 635],
      [105, 190, 305, 475],
      [230, 95, 65, 315],
    ],
  },
};

const template = (library_track_id: number, name: string, category: string, picture: string) => ({
  library_track_id,
  name,
  icon: `{origin}/files/${picture}.svg`,
  category,
  file: `{origin}/files/_system/tracks/${library_track_id}/index.html`,
});

/** Ready-made maps. The second one is an older map without layers. */
export const TRACK_LIBRARY = [
  template(1, 'Ilha dos métodos', 'Ilhas', METHODS.pictures[0]),
  template(2, 'Arquipélago', 'Ilhas', 'aurora/mapas/expedicao'),
];
