import { selectCompetitionSetting } from '~/core/settings';
import type { StoreState } from '~/core/store/store';

/** A theme without colours of its own: the company's colours apply. */
export const EMPTY_THEME = 'vazio';

const ENVIRONMENT_PAGE = /competition\/\d/;

/** Whether the page belongs to an environment and therefore uses its theme. */
export const isInEnvironment = (pathname: string) => ENVIRONMENT_PAGE.test(pathname);

export const selectThemeName = (state: StoreState): string | undefined =>
  selectCompetitionSetting(state, 'competition_theme')?.value || undefined;
