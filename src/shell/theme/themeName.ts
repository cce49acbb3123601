import { selectCompetitionSetting } from '~/core/settings';
import type { StoreState } from '~/core/store/store';

/** The theme without looks of its own: the company's colours hold. */
export const EMPTY_THEME = 'vazio';

const ENVIRONMENT_PAGE = /competition\/\d/;

/** Whether a page belongs to an environment, whose theme it wears then. */
export const isInEnvironment = (pathname: string) => ENVIRONMENT_PAGE.test(pathname);

/** The theme that the open environment's settings name. */
export const selectThemeName = (state: StoreState): string | undefined =>
  selectCompetitionSetting(state, 'competition_theme')?.value || undefined;
