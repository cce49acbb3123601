/*
 * Holds the products of two companies and the shelves of their stores, and turns shelves into a
 * store. A shelf pairs the names of a tab with its offers, and an offer refers to an item by id
 * only. `demoStore` computes the tab id twice from the position of the shelf, once for the tab and
 * once for its items, which is what ties them together. Reordering shelves therefore changes tab
 * ids.
 */
import type { Store, StorePlace } from '../world/store';
import { PRODUCTS, type StoreItem } from '../world/storeItems';

/**
 * The order matters: `textsOf` assigns the languages by position.
 */
type Names = [portuguese: string, english: string, spanish: string];
const textsOf = ([portuguese, english, spanish]: Names) => [
  { language_id: 'pt-BR' as const, text: portuguese },
  { language_id: 'en-US' as const, text: english },
  { language_id: 'es-ES' as const, text: spanish },
];

/**
 * `key` names both the picture file and the label: 'cafe' gives cafe_thumb.png and item_cafe.
 * `customer` only selects the folder of the picture.
 */
const product = (customer: string, item_id: number, key: string, names: Names): StoreItem => ({
  item_id,
  key,
  category_id: PRODUCTS,
  available_in_id: 'todos',
  thumb_url: `{origin}/files/${customer}/produtos/${key}_thumb.png`,
  image_url: null,
  is_standard_system_item: false,
  label: { key: `item_${key}`, languages: textsOf(names) },
  send_email_to_the_admin_after_purchase: false,
});

/**
 * Offers on the shelves repeat these ids as plain numbers, so a changed id has to be changed there
 * as well.
 */
export const AURORA_PRODUCTS = [
  product('aurora', 9001, 'cafe', [
    'Café da safra, 250 g',
    'Coffee of the season, 250 g',
    'Café de cosecha, 250 g',
  ]),
  product('aurora', 9002, 'caneca', ['Caneca esmaltada', 'Enamel mug', 'Taza esmaltada']),
  product('aurora', 9003, 'avental', ['Avental bordado', 'Embroidered apron', 'Delantal bordado']),
  product('aurora', 9004, 'folga', ['Folga no aniversário', 'Birthday off', 'Día libre de cumpleaños']),
];

/**
 * These ids start at 9101, apart from the 9001 to 9004 of the other company.
 */
export const VELOZ_PRODUCTS = [
  product('veloz', 9101, 'garrafa', ['Garrafa térmica', 'Thermos flask', 'Termo']),
  product('veloz', 9102, 'almofada', ['Almofada de viagem', 'Travel pillow', 'Almohada de viaje']),
];

/** An item with its price. `own` may hide the item or limit its number. */
type Offer = [item_id: number, price: number, own?: Partial<StorePlace>];
/** A tab of a store. */
export type Shelf = [names: Names, offers: Offer[]];

/**
 * Creates a store. Tab ids start with that of the environment: the second tab of environment 201 is 20102.
 * The first tab can't be deleted.
 */
export const demoStore = (competition_id: number, shelves: Shelf[]): Store => ({
  tabs: shelves.map(([names], place) => ({
    avatar_store_tab_id: competition_id * 100 + place + 1,
    languages: textsOf(names),
    order: place + 1,
    can_be_deleted: place > 0,
  })),
  items: shelves.flatMap(([, offers], place) =>
    offers.map(([item_id, price, own]) => ({
      item_id,
      avatar_store_tab_id: competition_id * 100 + place + 1,
      price,
      status: true,
      quantity_in_stock: null,
      max_amount_per_user: null,
      send_email_to_the_admin_after_purchase: false,
      ...own,
    })),
  ),
});

/**
 * Shared by all three lists of shelves. This works because a shelf holds no tab id: as the first
 * shelf of environment 201 it becomes tab 20101, and in 202 it becomes 20201.
 */
const CLOTHES: Shelf = [
  ['Roupa', 'Clothes', 'Ropa'],
  [
    [609, 80],
    [610, 150],
    [611, 300],
  ],
];
/**
 * Also shared, so a new price here applies to every store that uses the shelf.
 */
const HATS: Shelf = [
  ['Chapéu', 'Hats', 'Sombreros'],
  [
    [707, 60],
    [708, 40],
    [709, 500],
  ],
];

/** Items for different cases: some are scarce, sold out, hidden or expensive. */
export const ROASTERY_SHELVES: Shelf[] = [
  CLOTHES,
  HATS,
  [['Óculos', 'Glasses', 'Gafas'], [[805, 90]]],
  [
    ['Pescoço', 'Neckwear', 'Cuello'],
    [
      [1101, 70, { status: false }],
      [1102, 35],
    ],
  ],
  [['Fundo', 'Backgrounds', 'Fondos'], [[1006, 120]]],
  [
    ['Produtos', 'Products', 'Productos'],
    [
      [9001, 60],
      [9002, 120, { quantity_in_stock: 8, max_amount_per_user: 3 }],
      [9003, 200, { quantity_in_stock: 1 }],
    ],
  ],
  [['Experiências', 'Experiences', 'Experiencias'], [[9004, 900, { max_amount_per_user: 1 }]]],
  [['Novidades', 'New arrivals', 'Novedades'], []],
];

/**
 * Offers two of the same products as the roastery at lower prices: item 9001 costs 50 here and 60
 * there. Stock belongs to the offer, not to the product.
 */
export const AURORA_SHELVES: Shelf[] = [
  CLOTHES,
  HATS,
  [
    ['Produtos', 'Products', 'Productos'],
    [
      [9001, 50],
      [9002, 100, { quantity_in_stock: 20 }],
    ],
  ],
];

/**
 * The first product has a stock of 2, while the second keeps the default null.
 */
export const VELOZ_SHELVES: Shelf[] = [
  CLOTHES,
  HATS,
  [
    ['Produtos', 'Products', 'Productos'],
    [
      [9101, 150, { quantity_in_stock: 2 }],
      [9102, 90],
    ],
  ],
];
