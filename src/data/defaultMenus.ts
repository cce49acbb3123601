import type { MenuGroupId } from './menus';

/** Menu items of a new environment. */
export const DEFAULT_MENUS: Partial<Record<MenuGroupId, [id: string, name: string][]>> = {
  bottom_menu_app: [
    ['profile', 'Perfis'],
    ['mission', 'Missões'],
    ['ranking', 'Ranking'],
    ['achievement', 'Conquistas'],
    ['store_items', 'Loja de Items'],
    ['track', 'Trilhas'],
    ['blog', 'Blog'],
    ['direct_channel', 'Canal Direto'],
  ],
  left_menu: [
    ['mission', 'Missões'],
    ['track', 'Trilhas'],
    ['ranking', 'Ranking'],
    ['store_items', 'Loja de Items'],
    ['achievement', 'Conquistas'],
    ['blog', 'Blog'],
    ['direct_channel', 'Canal Direto'],
    ['complementary_material', 'Material Complementar'],
  ],
};
