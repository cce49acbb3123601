import { groupBy, sortBy } from 'es-toolkit';
import { appConfig } from '~/core/config';
import { defineLoad } from '~/core/requests/defineLoad';
import { selectResults } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import type { Thumb } from '../kit/fields/InputThumb';

/** The look of an environment: colours and pictures, stored in a folder named after the theme's id. */
export interface Theme {
  theme_id: string;
  name?: string;
  theme?: { name: string };
  /** null for a theme that is no longer offered */
  category: string | null;
  /** whether the theme was made for this company alone */
  exclusive: boolean;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    themes: ListBody<Theme>;
  }
}

export const loadThemes = defineLoad({
  entity: 'themes',
  request: (customerId: string, onlyExclusive = false) => ({
    url: `/${customerId}/themes`,
    params: { onlyExclusive },
    shouldCamelizeKeys: false,
  }),
});

/** Id of the "empty" theme, which uses the company's colours. */
const EMPTY = 'vazio';
const OWN = 'meus temas';

const thumbAddress = (themeId: string) =>
  `${appConfig().s3.BASE_BUCKET_URL}/_system/themes/${themeId}/thumb.jpg`;

/** A theme as an option of its field. */
export const toThemeOption = ({ theme_id, name, theme, category, exclusive }: Theme) => ({
  value: theme_id,
  label: name ?? theme?.name,
  category,
  exclusive,
  active: Boolean(category),
  url: thumbAddress(theme_id),
});

/**
 * Sorts the options: first the theme with the company's colours, then the company's own themes, then all
 * others by category.
 */
export function orderThemeOptions(themes: Theme[]): Thumb[] {
  const options = themes.map(toThemeOption);
  const isOwn = ({ category, exclusive }: (typeof options)[number]) => exclusive && category === OWN;
  const others = options.filter((option) => option.category && !isOwn(option));
  const byCategory = groupBy(others, ({ category }) => String(category));
  return [
    ...options
      .filter(({ value }) => value === EMPTY)
      .map((option) => ({ ...option, category: '', help: 'vyx.admin.CompetitionFormV2.EmptyThemeHelp' })),
    ...options.filter(isOwn),
    ...sortBy(Object.entries(byCategory), [([category]) => category.toLocaleLowerCase()]).flatMap(
      ([, group]) => group,
    ),
  ];
}

export const selectThemes = (state: StoreState) => selectResults(state, 'themes');
