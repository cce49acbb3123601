/*
 * Answers a path in the file store with the SVG of an avatar item, or with undefined if nothing
 * fits. `avatarPicture` tries the example pictures first, then decides between a thumbnail and the
 * full strip of layers. A thumbnail puts the item and its companion on a mannequin where the
 * category calls for one, and sorts everything by level.
 */
import { AVATAR_ITEMS, avatarCategory, avatarItem, colorOf } from '../world/avatarCatalogue';
import { BACKDROPS, BEARDS, EARRINGS, GLASSES, HATS, NECKWEAR } from './accessories';
import { CLOTHES } from './clothes';
import { type Drawing, type Layer, portrait, strip } from './drawing';
import { BODY, FACES } from './faces';
import { HAIR, HAIR_BACKS } from './hair';

/**
 * Keys must be unique across these tables, because a later spread silently replaces an earlier
 * entry.
 */
const DRAWINGS: Record<string, Drawing> = {
  ...FACES,
  ...HAIR,
  ...HAIR_BACKS,
  ...CLOTHES,
  ...HATS,
  ...GLASSES,
  ...NECKWEAR,
  ...BEARDS,
  ...EARRINGS,
  ...BACKDROPS,
  corpo: BODY,
};

/** Part of the drawing that thumbnails show, by category. */
const VIEWS: Record<string, string> = {
  rosto: '50 36 100 100',
  cabelo: '30 8 140 140',
  barba: '56 58 88 88',
  roupa: '14 100 172 100',
  pescoco: '40 88 120 112',
  oculos: '58 50 84 84',
  chapeu: '34 0 132 132',
  brinco: '46 52 108 108',
};

/** Categories whose thumbnails show no head behind the item. */
const HEADLESS = ['rosto', 'corpo', 'cenario'];
const MANNEQUIN: Layer[] = [
  { drawing: BODY, color: 'e6dcd3' },
  { drawing: { fill: FACES.rosto_sorriso?.fill }, color: 'eee6df' },
];

const NOTHING =
  '<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200" viewBox="0 0 200 200"><g fill="none" stroke="#8a7f78" stroke-width="12" stroke-linecap="round"><circle cx="100" cy="100" r="58"/><path d="M60 140l80 -80"/></g></svg>';

function thumbnail(key: string): string | undefined {
  if (key === 'remove') return NOTHING;
  const item = AVATAR_ITEMS.find((candidate) => candidate.key === key);
  if (!item) return;
  // The companion takes the colour of `item`, so hair matches in front and behind, but keeps the
  // level of its own category.
  const layers = [item, ...(item.companion ? [avatarItem(item.companion)] : [])].map((layer) => ({
    drawing: DRAWINGS[layer.key] ?? {},
    color: colorOf(item),
    level: avatarCategory(layer.category).level,
  }));
  // The body gets level 2 and the head level 5, so an item with level 3 lands between them.
  // Sorting is stable, so at equal levels the item covers the mannequin.
  const figure = HEADLESS.includes(item.category)
    ? []
    : MANNEQUIN.map((layer, place) => ({ ...layer, level: place ? 5 : 2 }));
  return portrait(
    [...figure, ...layers].sort((one, other) => one.level - other.level),
    VIEWS[item.category],
    160,
  );
}

/**
 * Example pictures that administrators see while they add an item to a store. Every company's folder has
 * them.
 */
const EXAMPLES: Record<string, () => string | undefined> = {
  initialValueThumb_thumb: () => thumbnail('chapeu_bone'),
  initialValueImage: () => portrait([{ drawing: HATS.chapeu_bone ?? {}, color: 'd47c52' }]),
};

/** Draws the picture or thumbnail of an avatar item from its path in the file store. */
export function avatarPicture(path: string): string | undefined {
  const [, example = ''] = path.match(/^\w+\/items\/store\/(\w+)\.png$/) ?? [];
  if (EXAMPLES[example]) return EXAMPLES[example]();
  // The lazy `\w+?` leaves "_thumb" to the second group; a greedy one would swallow it.
  // `chapeu_bone_thumb` gives the key `chapeu_bone`.
  const [, key = '', small] = path.match(/^_system\/avatar\/(\w+?)(_thumb)?\.png$/) ?? [];
  if (small) return thumbnail(key);
  const drawing = DRAWINGS[key];
  return drawing && strip(drawing);
}
