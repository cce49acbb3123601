/*
 * Lists the categories and items from which avatars are put together, and looks them up. Items
 * refer to their category by its id and to a companion by item id, and the lookups throw
 * `nothingFound()` when such a reference leads nowhere. `colorOf` falls back on the category's
 * palette, while `companionsOf` follows an item's references to say what else goes on or comes
 * off. Names are stored as triples, from which `nameIn` picks by the position of the language.
 */
import type { LanguageId } from '../../src/core/translation/languages';
import { nothingFound } from '../kit/refusal';

/** An avatar's gender: "f", "m", or "p" for people who describe their gender in their own words. */
export type AvatarGender = 'f' | 'm' | 'p';

/**
 * The order must match `LANGUAGES`, because `nameIn` uses the position there as the index here.
 */
type Names = [portuguese: string, english: string, spanish: string];

/** A part of the body or of the clothing. An avatar wears at most one item of each category. */
export interface AvatarCategory {
  /**
   * Items repeat this id in `category` and `takesOff`. Both are plain strings, so the compiler
   * doesn't catch a wrong one.
   */
  id: string;
  names: Names;
  /** Drawing order; higher levels cover lower ones. */
  level: number;
  /** Colours offered for the category's items; the first is the default. */
  palette: string[];
  /** Whether an avatar may go without an item of this category. */
  isOptional?: boolean;
}

export interface AvatarItem {
  /**
   * Must be unique across all categories, as `avatarItem` returns the first match and `companion`
   * refers to nothing but this number. The platform's items have a range for each category, such
   * as 301 to 311 for hair and 701 to 710 for hats.
   */
  id: number;
  /**
   * Id of an `AvatarCategory`. With an unknown one, `colorOf` throws unless the item has a colour
   * of its own.
   */
  category: string;
  /** Name of the picture files. */
  key: string;
  names: Names;
  /** Genders whose catalogues list the item, such as "fm". */
  genders: string;
  /** Id of the item that is put on together with this one. */
  companion?: number;
  /** Category whose item is taken off when this one is put on. */
  takesOff?: string;
  /** Colour in the catalogue and the store; defaults to the first of the category's palette. */
  color?: string;
  /** Whether people must buy or win the item. */
  isEarned?: boolean;
  /** Folder of the pictures, for items that a company has made. */
  path?: string;
  /** Whether the item is only worn as another item's companion. */
  isCompanion?: boolean;
}

/** Category of which an avatar always wears an item. */
export const CLOTHES = 'roupa';

/**
 * Face and body share this palette, so both start with the same default, f3c9a8. Colours are
 * written as hexadecimal digits without a leading hash sign.
 */
const SKIN = ['f3c9a8', 'ffe0c7', 'e2ab82', 'd9a37c', 'c68a5e', 'ad7850', '8d5a3b', '6b4029', '4a2b1c'];
/**
 * Shared by the hair, the hair behind and the beard, so that they offer the same colours and have
 * the same default.
 */
const HAIR = [
  '3b2018',
  '17100e',
  '7a4023',
  'a5612e',
  'c98a3e',
  'ecc987',
  'b6b2ad',
  'd9534f',
  'e07bb0',
  '7d5fc4',
  '2f8f9d',
];
/**
 * Used for clothes, neckwear and hats. The colours that earned items of these categories set for
 * themselves are also in this list.
 */
const CLOTH = [
  'd47c52',
  'b04a22',
  'c62f39',
  'e0a040',
  '6d7f4e',
  '2f6b5e',
  '3d8b8b',
  '5b7f95',
  '2c4a86',
  '7a4b8c',
  'e99ab0',
  'f4efe6',
  '3a3436',
];
const FRAME = ['3a2a25', '8c3a2c', 'd9a441', '2c4a86', '2f6b5e', 'e0455e', 'b6b2ad'];
const METAL = ['e3b23c', 'c9cfd6', 'e99ab0', '3d8bd4', 'e0455e'];
const PASTEL = ['f6dcc0', 'f7cdb6', 'fbe7a8', 'd5ead7', 'cfe6ea', 'cfdcfb', 'dcd9ee', 'f8d7e3', 'eee5dc'];

/**
 * The list is not in drawing order; `level` alone gives that. From back to front it runs from the
 * background at 0, through the hair behind at 1, the body at 2 and the clothes at 3, up to the hat
 * at 10. No two categories share a level, so the order is unambiguous.
 */
export const AVATAR_CATEGORIES: AvatarCategory[] = [
  { id: 'rosto', names: ['Rosto', 'Face', 'Rostro'], level: 5, palette: SKIN },
  { id: 'corpo', names: ['Corpo', 'Body', 'Cuerpo'], level: 2, palette: SKIN },
  { id: 'cabelo', names: ['Cabelo', 'Hair', 'Cabello'], level: 7, palette: HAIR, isOptional: true },
  { id: 'fundo_cabelo', names: ['Cabelo atrás', 'Hair behind', 'Cabello detrás'], level: 1, palette: HAIR },
  { id: 'barba', names: ['Barba', 'Beard', 'Barba'], level: 6, palette: HAIR, isOptional: true },
  { id: 'roupa', names: ['Roupa', 'Clothes', 'Ropa'], level: 3, palette: CLOTH },
  {
    id: 'pescoco',
    names: ['Pescoço', 'Neckwear', 'Cuello'],
    level: 4,
    palette: CLOTH,
    isOptional: true,
  },
  { id: 'oculos', names: ['Óculos', 'Glasses', 'Gafas'], level: 8, palette: FRAME, isOptional: true },
  { id: 'chapeu', names: ['Chapéu', 'Hat', 'Sombrero'], level: 10, palette: CLOTH, isOptional: true },
  { id: 'brinco', names: ['Brinco', 'Earrings', 'Aretes'], level: 9, palette: METAL, isOptional: true },
  { id: 'cenario', names: ['Fundo', 'Background', 'Fondo'], level: 0, palette: PASTEL, isOptional: true },
];

/**
 * Short form of an item. What the rows of a category have in common, namely category and genders,
 * is passed to `itemsOf` once, and `own` holds the optional extras.
 */
type Row = [id: number, key: string, names: Names, own?: Partial<AvatarItem>];

/**
 * `own` is spread last, so a row could even override its category or genders. Rows without it are
 * fine, since spreading undefined adds nothing.
 */
const itemsOf = (category: string, genders: string, rows: Row[]): AvatarItem[] =>
  rows.map(([id, key, names, own]) => ({ id, key, names, category, genders, ...own }));

/**
 * Short hairstyles name this category in `takesOff`, so that the back part of a longer style
 * doesn't stay on. The value must equal the id in `AVATAR_CATEGORIES`.
 */
const BACK = 'fundo_cabelo';

/**
 * Hairstyles with a back part name it as `companion`. The back parts are numbered from 401 by
 * their place in the list of names: "longo" at place 0 is 401, for style 301, and "lenco" at place
 * 6 is 407, for style 311. Inserting a name anywhere but at the end would pair later styles with
 * the wrong picture. The bun and the headscarf take off the hat, while the spacesuit 611 brings
 * its own, 710.
 */
export const AVATAR_ITEMS: AvatarItem[] = [
  ...itemsOf('rosto', 'fmp', [
    [101, 'rosto_sorriso', ['Sorriso', 'Smile', 'Sonrisa']],
    [102, 'rosto_risada', ['Risada', 'Laugh', 'Risa']],
    [103, 'rosto_cilios', ['Cílios', 'Lashes', 'Pestañas']],
    [104, 'rosto_sardas', ['Sardas', 'Freckles', 'Pecas']],
    [105, 'rosto_piscada', ['Piscada', 'Wink', 'Guiño']],
    [106, 'rosto_sereno', ['Sereno', 'Serene', 'Sereno']],
    [107, 'rosto_curioso', ['Curioso', 'Curious', 'Curioso']],
  ]),
  ...itemsOf('corpo', 'fmp', [[201, 'corpo', ['Corpo', 'Body', 'Cuerpo']]]),
  ...itemsOf('cabelo', 'fmp', [
    [301, 'cabelo_longo', ['Longo', 'Long', 'Largo'], { companion: 401 }],
    [302, 'cabelo_chanel', ['Chanel', 'Bob', 'Melena'], { companion: 402 }],
    [303, 'cabelo_cachos', ['Cachos', 'Curls', 'Rizos'], { companion: 403 }],
    [304, 'cabelo_coque', ['Coque', 'Bun', 'Moño'], { companion: 404, takesOff: 'chapeu' }],
    [305, 'cabelo_trancas', ['Tranças', 'Braids', 'Trenzas'], { companion: 405 }],
    [306, 'cabelo_rabo', ['Rabo de cavalo', 'Ponytail', 'Coleta'], { companion: 406 }],
    [307, 'cabelo_curto', ['Curto', 'Short', 'Corto'], { takesOff: BACK }],
    [308, 'cabelo_baixo', ['Bem baixo', 'Very short', 'Muy corto'], { takesOff: BACK }],
    [309, 'cabelo_ondas', ['Topete', 'Quiff', 'Tupé'], { takesOff: BACK }],
    [310, 'cabelo_moicano', ['Moicano', 'Mohawk', 'Mohicano'], { takesOff: BACK }],
    [311, 'cabelo_lenco', ['Lenço', 'Headscarf', 'Pañuelo'], { companion: 407, takesOff: 'chapeu' }],
  ]),
  ...itemsOf(
    BACK,
    'fmp',
    ['longo', 'chanel', 'cachos', 'coque', 'trancas', 'rabo', 'lenco'].map((name, place) => [
      401 + place,
      `fundo_${name}`,
      ['Cabelo atrás', 'Hair behind', 'Cabello detrás'],
      { isCompanion: true },
    ]),
  ),
  ...itemsOf('barba', 'mp', [
    [501, 'barba_cheia', ['Barba cheia', 'Full beard', 'Barba completa']],
    [502, 'barba_bigode', ['Bigode', 'Moustache', 'Bigote']],
    [503, 'barba_cavanhaque', ['Cavanhaque', 'Goatee', 'Perilla']],
  ]),
  ...itemsOf('roupa', 'fmp', [
    [601, 'roupa_camiseta', ['Camiseta', 'T-shirt', 'Camiseta']],
    [602, 'roupa_listras', ['Listras', 'Stripes', 'Rayas']],
    [603, 'roupa_bolinhas', ['Bolinhas', 'Polka dots', 'Lunares']],
    [604, 'roupa_camisa', ['Camisa', 'Shirt', 'Camisa']],
    [605, 'roupa_moletom', ['Moletom', 'Hoodie', 'Sudadera']],
    [606, 'roupa_regata', ['Regata', 'Tank top', 'Musculosa']],
    [607, 'roupa_jardineira', ['Jardineira', 'Dungarees', 'Peto']],
    [612, 'roupa_avental', ['Avental', 'Apron', 'Delantal']],
    [608, 'roupa_blazer', ['Blazer', 'Blazer', 'Blazer']],
    [
      609,
      'roupa_college',
      ['Jaqueta de equipe', 'Team jacket', 'Chaqueta de equipo'],
      { isEarned: true, color: 'c62f39' },
    ],
    [
      610,
      'roupa_heroi',
      ['Capa de herói', 'Hero’s cape', 'Capa de héroe'],
      { isEarned: true, color: '2c4a86' },
    ],
    [
      611,
      'roupa_astronauta',
      ['Traje espacial', 'Spacesuit', 'Traje espacial'],
      { isEarned: true, color: 'f4efe6', companion: 710 },
    ],
  ]),
  ...itemsOf('chapeu', 'fmp', [
    [701, 'chapeu_bone', ['Boné', 'Cap', 'Gorra']],
    [702, 'chapeu_gorro', ['Gorro', 'Beanie', 'Gorro']],
    [703, 'chapeu_palha', ['Chapéu de palha', 'Straw hat', 'Sombrero de paja']],
    [704, 'chapeu_cozinha', ['Chapéu de cozinha', 'Chef’s hat', 'Gorro de cocina']],
    [705, 'chapeu_flor', ['Flor', 'Flower', 'Flor']],
    [706, 'chapeu_laco', ['Laço', 'Bow', 'Lazo']],
    [
      707,
      'chapeu_fones',
      ['Fones de ouvido', 'Headphones', 'Auriculares'],
      { isEarned: true, color: '5b7f95' },
    ],
    [
      708,
      'chapeu_festa',
      ['Chapéu de festa', 'Party hat', 'Gorro de fiesta'],
      { isEarned: true, color: '7a4b8c' },
    ],
    [709, 'chapeu_coroa', ['Coroa', 'Crown', 'Corona'], { isEarned: true, color: 'e0a040' }],
    [710, 'chapeu_capacete', ['Capacete espacial', 'Space helmet', 'Casco espacial'], { isCompanion: true }],
  ]),
  ...itemsOf('pescoco', 'fmp', [
    [1101, 'pescoco_cachecol', ['Cachecol', 'Scarf', 'Bufanda'], { isEarned: true, color: 'c62f39' }],
    [
      1102,
      'pescoco_borboleta',
      ['Gravata-borboleta', 'Bow tie', 'Pajarita'],
      { isEarned: true, color: '2c4a86' },
    ],
  ]),
  ...itemsOf('oculos', 'fmp', [
    [801, 'oculos_redondo', ['Redondos', 'Round', 'Redondas']],
    [802, 'oculos_quadrado', ['Quadrados', 'Square', 'Cuadradas']],
    [803, 'oculos_gatinho', ['Gatinho', 'Cat-eye', 'Ojo de gato']],
    [804, 'oculos_sol', ['De sol', 'Sunglasses', 'De sol']],
    [805, 'oculos_coracao', ['Corações', 'Hearts', 'Corazones'], { isEarned: true, color: 'e0455e' }],
  ]),
  ...itemsOf('brinco', 'fp', [
    [901, 'brinco_argola', ['Argolas', 'Hoops', 'Argollas']],
    [902, 'brinco_perola', ['Pérolas', 'Pearls', 'Perlas']],
    [903, 'brinco_estrela', ['Estrelas', 'Stars', 'Estrellas']],
  ]),
  ...itemsOf('cenario', 'fmp', [
    [1001, 'cenario_liso', ['Liso', 'Plain', 'Liso']],
    [1002, 'cenario_sol', ['Sol', 'Sun', 'Sol']],
    [1003, 'cenario_bolinhas', ['Bolinhas', 'Dots', 'Lunares']],
    [1004, 'cenario_raios', ['Raios', 'Rays', 'Rayos']],
    [1005, 'cenario_folhas', ['Folhas', 'Leaves', 'Hojas']],
    [1006, 'cenario_estrelas', ['Espaço', 'Space', 'Espacio'], { isEarned: true }],
  ]),
];

const LANGUAGES: LanguageId[] = ['pt-BR', 'en-US', 'es-ES'];
/**
 * Spanish has index 2 and gives the third name. For a language not in `LANGUAGES`, `indexOf` gives
 * -1, which finds nothing, so the Portuguese name is used.
 */
export const nameIn = (names: Names, language: LanguageId) => names[LANGUAGES.indexOf(language)] ?? names[0];

export const avatarCategory = (id: string): AvatarCategory => {
  const category = AVATAR_CATEGORIES.find((candidate) => candidate.id === id);
  // Throwing here lets callers read `level` and `palette` without checking for undefined.
  if (!category) throw nothingFound();
  return category;
};

/**
 * Searches only the given `wardrobe`; the platform's items are the default and are not added to a
 * list that is passed in.
 */
export function avatarItem(id: string | number, wardrobe = AVATAR_ITEMS): AvatarItem {
  // Compares as text, so that 301 and "301" find the same item.
  const item = wardrobe.find((candidate) => String(candidate.id) === String(id));
  if (!item) throw nothingFound();
  return item;
}

/**
 * The palette is looked up only if the item has no colour: the team jacket 609 gives its own
 * c62f39, the T-shirt 601 the first cloth colour, d47c52. An empty palette gives an empty string.
 */
export const colorOf = ({ color, category }: AvatarItem) =>
  color ?? avatarCategory(category).palette[0] ?? '';

/** Folder of the pictures of the platform's items. */
export const ITEM_PATH = '{origin}/files/_system/avatar/';

/**
 * Items that are put on and taken off together with an avatar item, as the service lists them in `LOAD` and
 * `UNLOAD`.
 */
export function companionsOf({ companion, takesOff }: AvatarItem, language: LanguageId) {
  // Looks among the platform's items, as no wardrobe is passed. That fits `itemPath` below, which
  // is the platform's folder. An id that isn't there throws.
  const load = companion ? avatarItem(companion) : undefined;
  // The two parts are independent. The headscarf 311 loads item 407 at level 1 and unloads
  // "chapeu"; the spacesuit 611 only loads 710, at level 10; a plain T-shirt leaves both
  // undefined. Undefined fields disappear when the object is turned into JSON.
  return {
    LOAD: load && {
      itemId: load.id,
      name: nameIn(load.names, language),
      categoryId: load.category,
      level: avatarCategory(load.category).level,
      positionY: 0,
      key: load.key,
      itemPath: ITEM_PATH,
    },
    UNLOAD: takesOff ? { idCategory: takesOff } : undefined,
  };
}
