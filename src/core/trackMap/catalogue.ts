/*
 * Supplies the map editor with what it can offer: start values for new layers, label keys for
 * layer types, shapes and actions, and the statuses that can have a picture. The name tables are
 * turned into option lists, and the templates' `max` decides which layer types are still
 * available. The templates are shared by the whole module, so new layers are handed out as copies.
 */
import { ActivityStatus } from '~/data/activityStatuses';
import type { NewLayers, PinActionId, PinShapeId, TrackLayer, TrackLayerType } from './layers';

/**
 * Start values of new layers in a track's map. The labels are not translated, because other programs look for
 * them in stored maps.
 */
const TEMPLATES: NewLayers = {
  background: {
    type: 'background',
    label: 'Plano de fundo',
    attr: {
      desktopBgBinary: '',
      desktopBgWidth: null,
      desktopBgHeight: null,
      desktopFitHorizontal: false,
      desktopFitVertical: false,
      desktopFillMaximumImageSize: false,
      mobileBgBinary: '',
      mobileBgWidth: null,
      mobileBgHeight: null,
      mobileAllowScrollHorizontal: false,
      mobileAllowScrollVertical: false,
    },
    allowDelete: true,
    max: 1,
  },
  pin: {
    type: 'pin',
    label: 'Pino',
    attr: {
      name: 'Pino',
      shape: { id: 'default' },
      showTrackProgress: false,
      showStatusIcon: true,
      showRoundNumber: true,
      desktopX: 0,
      desktopY: 0,
      mobileX: 0,
      mobileY: 0,
      action: { id: 'goRound' },
      allowDelete: true,
    },
  },
  progressBar: {
    type: 'progressBar',
    label: 'Barra de progresso',
    attr: {
      name: 'Barra de progresso',
      shape: { id: 'default', width: 0, height: 0 },
      desktopX: 0,
      desktopY: 0,
      mobileX: 0,
      mobileY: 0,
      color1: '666666',
      color2: 'CCCCCC',
    },
    allowDelete: true,
    max: 1,
  },
  trackConfig: {
    type: 'trackConfig',
    label: 'Configuração da Trilha',
    attr: { showBrieflyInfo: false, customCss: '' },
    allowDelete: false,
    max: 1,
  },
};

/** Label keys of the names of layer types. */
export const TYPE_NAMES: Record<TrackLayerType, string> = {
  background: 'vyx.admin.TrackMap.Layer.Background',
  pin: 'vyx.admin.TrackMap.Layer.Pin',
  progressBar: 'vyx.admin.TrackMap.Layer.ProgressBar',
  trackConfig: 'vyx.admin.TrackMap.Layer.TrackConfig',
};

/**
 * `Record` makes the compiler demand a label key for each shape id, so a new id in `PinShapeId`
 * must be added here too. The order of the entries is the order of the options.
 */
const SHAPE_NAMES: Record<PinShapeId, string> = {
  default: 'vyx.admin.TrackMap.Shape.Default',
  hotspot: 'vyx.admin.TrackMap.Shape.Hotspot',
  image: 'vyx.admin.TrackMap.Shape.Image',
  imageByStatus: 'vyx.admin.TrackMap.Shape.ImageByStatus',
};

const ACTION_NAMES: Record<PinActionId, string> = {
  goRound: 'vyx.admin.TrackMap.Action.GoRound',
  goTrack: 'vyx.admin.TrackMap.Action.GoTrack',
  goCompetition: 'vyx.admin.TrackMap.Action.GoCompetition',
  goExternalUrl: 'vyx.admin.TrackMap.Action.GoExternalUrl',
  goLeaderboard: 'vyx.admin.TrackMap.Action.GoLeaderboard',
  goInternalUrl: 'vyx.admin.TrackMap.Action.GoInternalUrl',
};

/** Module statuses for which a pin can have its own picture, in the order of the editor. */
export const PIN_STATUSES = [
  ActivityStatus.CURRENT,
  ActivityStatus.CONCLUDED,
  ActivityStatus.NOT_DONE,
  ActivityStatus.FAILED,
  ActivityStatus.WAITING,
  ActivityStatus.WAITING_CORRECTION,
  ActivityStatus.NOT_PARTICIPATE,
  ActivityStatus.DISPENSADA,
  ActivityStatus.FORA_PRAZO,
  ActivityStatus.FORA_PRAZO_APROVADO,
];

/** An option in the map's editor, with the label key of its text. */
interface CatalogueOption<Value extends string> {
  value: Value;
  label: string;
}

/**
 * `Object.keys` keeps the order in which the names are written, but is typed as plain strings,
 * hence the cast back to `Value`.
 */
const optionsOf = <Value extends string>(names: Record<Value, string>) =>
  (Object.keys(names) as Value[]).map((value): CatalogueOption<Value> => ({ value, label: names[value] }));

/**
 * Both option lists are built once, when the module loads, and shared by all importers, so they
 * must not be changed in place.
 */
export const pinShapeOptions = optionsOf(SHAPE_NAMES);
export const pinActionOptions = optionsOf(ACTION_NAMES);

/**
 * `availableLayerTypes` compares this count with the template's `max`. With one background the
 * check is 1 < 1, so that type is no longer offered, while pins have no `max` and stay available.
 */
export const countLayersOfType = (layers: TrackLayer[], type: TrackLayerType) =>
  layers.filter((layer) => layer.type === type).length;

/** The layer types that can still be added to a map. */
export const availableLayerTypes = (layers: TrackLayer[] = []) =>
  optionsOf(TYPE_NAMES).filter(
    ({ value }) => countLayersOfType(layers, value) < (TEMPLATES[value].max ?? Number.POSITIVE_INFINITY),
  );

/**
 * The copy must be deep, because `attr`, `shape` and `action` are nested objects: with a shallow
 * copy, moving one pin would also move the start position of the next. The result has no `layerId`
 * or `countType` yet; both must be added before it is a complete `TrackLayer`.
 */
export const newTrackLayer = <Type extends TrackLayerType>(type: Type): NewLayers[Type] =>
  structuredClone(TEMPLATES[type]);
