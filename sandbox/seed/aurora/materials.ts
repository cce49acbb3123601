import type { Material } from '../../world/environments';

const RECIPES = 1;
const ROASTING = 2;
const SHOWROOM = 3;

/** The last one has no material yet. */
export const AURORA_CATEGORIES = [
  { category_id: RECIPES, entity_type_id: 'MC', name: 'Receitas' },
  { category_id: ROASTING, entity_type_id: 'MC', name: 'Da lavoura à torra' },
  { category_id: SHOWROOM, entity_type_id: 'MC', name: 'Vitrine' },
];

const folder = '{origin}/files/aurora';

/** With and without a category, a watermark, and leave to download. */
export const MATERIALS: Material[] = [
  {
    complementary_material_id: 1,
    name: 'Boas-vindas',
    file: `${folder}/materiais/boas-vindas.pdf`,
    file_name_with_water_mark: null,
    category_id: null,
    fl_permitir_download: true,
  },
  {
    complementary_material_id: 2,
    name: 'Café gelado da casa',
    file: `${folder}/materiais/cafe-gelado.pdf`,
    file_name_with_water_mark: `${folder}/materiais/cafe-gelado-marca.pdf`,
    category_id: RECIPES,
    fl_permitir_download: false,
  },
  {
    complementary_material_id: 3,
    name: 'Ficha de moagem',
    file: `${folder}/atividades/arquivos/ficha-de-moagem.pdf`,
    file_name_with_water_mark: null,
    category_id: ROASTING,
    fl_permitir_download: true,
  },
  {
    complementary_material_id: 4,
    name: 'Mapa das origens',
    file: `${folder}/atividades/arquivos/mapa-das-origens.svg`,
    file_name_with_water_mark: null,
    category_id: ROASTING,
    fl_permitir_download: true,
  },
];
