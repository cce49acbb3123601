/*
 * Holds the complementary materials and the categories they are sorted into. A material points to
 * its category by number, and the three constants are used on both sides, so the lists can't drift
 * apart.
 */
import type { Material } from '../../world/environments';

/**
 * Its one material is also the only one with a second file name for the watermark and without
 * permission to download.
 */
const RECIPES = 1;
/**
 * Holds two materials of different file types, a PDF and a PNG image.
 */
const ROASTING = 2;
/**
 * Add a material with this id and the category stops being the empty case.
 */
const SHOWROOM = 3;

/**
 * The id doubles as the sort order, so renumbering a category also moves it.
 */
const category = (category_id: number, name: string, description: string) => ({
  category_id,
  entity_type_id: 'MC',
  name,
  description,
  order: category_id,
  status: true,
});

/** The last category has no materials. */
export const AURORA_CATEGORIES = [
  category(RECIPES, 'Receitas', 'Bebidas da casa, quentes e geladas'),
  category(ROASTING, 'Da lavoura à torra', 'De onde vem o café e o que a torra faz dele'),
  category(SHOWROOM, 'Vitrine', 'Como a loja se apresenta'),
];

/** Materials for different cases: with and without a category, a watermark and permission to download. */
export const MATERIALS: Material[] = [
  {
    complementary_material_id: 1,
    name: 'Boas-vindas',
    file: 'boas-vindas.pdf',
    file_name_with_water_mark: null,
    category_id: null,
    fl_permitir_download: true,
    send_date: '2024-02-05T12:00:00.000Z',
  },
  {
    complementary_material_id: 2,
    name: 'Café gelado da casa',
    file: 'cafe-gelado.pdf',
    file_name_with_water_mark: 'cafe-gelado-marca.pdf',
    category_id: RECIPES,
    fl_permitir_download: false,
    send_date: '2024-03-18T12:00:00.000Z',
  },
  {
    complementary_material_id: 3,
    name: 'Ficha de moagem',
    file: 'ficha-de-moagem.pdf',
    file_name_with_water_mark: null,
    category_id: ROASTING,
    fl_permitir_download: true,
    send_date: '2024-05-06T12:00:00.000Z',
  },
  {
    complementary_material_id: 4,
    name: 'Mapa das origens',
    file: 'mapa-das-origens.png',
    file_name_with_water_mark: null,
    category_id: ROASTING,
    fl_permitir_download: true,
    send_date: '2024-05-20T12:00:00.000Z',
  },
];
