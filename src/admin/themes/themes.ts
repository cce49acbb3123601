import { appConfig } from '~/core/config';
import { FILE_PATIENCE_MS } from '~/core/http/httpClients';
import { type SaveNotices, save } from '~/core/requests/saves';
import type { Theme } from '../environments/themes';
import { defineRecordLoad } from '../kit/editors/useRecordLoads';

export interface ThemeValues extends Theme {
  /** archive with style sheet and pictures; only set if people have chosen a new one */
  file?: File | null;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    theme: ResultBody<ThemeValues>;
  }
}

export const loadTheme = defineRecordLoad('theme', 'themes');

export const themePackageAddress = (themeId: string) =>
  `${appConfig().s3.BASE_BUCKET_URL}/_system/themes/${encodeURIComponent(themeId)}/tema.zip`;

/** Saves a theme. A stored theme with the same id is replaced. */
export function postTheme(customerId: string, theme: Partial<ThemeValues>, notices?: SaveNotices) {
  const data = new FormData();
  for (const [name, value] of Object.entries({ ...theme, customerId })) {
    if (value instanceof File) data.set(name, value, value.name);
    else if (value !== undefined && value !== null) data.set(name, String(value));
  }
  const url = `/${customerId}/themes/${encodeURIComponent(theme.theme_id ?? '')}`;
  return save({ url, method: 'post', data, fileTimeout: FILE_PATIENCE_MS }, notices);
}
