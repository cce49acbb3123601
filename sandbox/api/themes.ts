import type { Theme } from '../../src/admin/environments/themes';
import type { Family } from '../kit/family';
import { listOf } from '../kit/lists';

const theme = (theme_id: string, name: string, category: string | null, exclusive = false): Theme => ({
  theme_id,
  name,
  category,
  exclusive,
});

/** The looks that environments can wear; their files lie in the file store. */
const THEMES = [
  theme('vazio', 'Vazio', null),
  theme('temaorvanepadrao', 'Orvane', 'cores'),
  theme('cidade_azul', 'Cidade Azul', 'lugares'),
  theme('deserto', 'Deserto', 'lugares'),
  theme('forest', 'Floresta', 'lugares'),
  theme('horizonte', 'Horizonte', 'lugares'),
];

/** Made for one company alone. */
const OWN_THEMES: Record<string, Theme[]> = {
  aurora: [theme('mata', 'Mata', 'meus temas', true), theme('argila', 'Argila', 'meus temas', true)],
};

export const themes: Family = {
  editors: {
    'competition/edit': {
      'GET /api/:customerId/themes': ({ instance, query }) => {
        const own = OWN_THEMES[instance.customer_id] ?? [];
        return listOf(query.get('onlyExclusive') === 'true' ? own : [...own, ...THEMES]);
      },
    },
  },
};
