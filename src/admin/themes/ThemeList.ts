/*
 * Configures the administration's list of themes: what it loads, its columns, the commands for
 * adding and editing, the path for deletion and the download of packages.
 */
import { openUrl } from '~/core/addresses/addresses';
import { loadThemes } from '../environments/themes';
import { recordList } from '../kit/list/recordList';
import { themePackageAddress } from './themes';

/** The company's own themes. */
export default recordList({
  label: 'vyx.admin.ThemeList.Theme',
  plural: 'vyx.general.themes',
  command: 'theme/all',
  testId: 'ThemeList',
  customClass: 'ThemeList',
  entity: 'themes',
  load: (customerId) => loadThemes(customerId, true),
  // `download` repeats the id to give the icon's column a value of its own.
  read: ({ theme_id, name }) => ({ theme_id, name, download: theme_id }),
  id: 'theme_id',
  name: 'name',
  columns: {
    theme_id: { label: '#' },
    name: { label: 'vyx.general.name' },
    download: { iconType: 'download', tooltipOn: 'vyx.admin.ThemeList.Export' },
  },
  add: { command: 'theme/add' },
  edit: { command: 'theme/edit', params: { themeId: 'theme_id' } },
  remove: {
    question: 'vyx.admin.ThemeList.ConfirmDelete',
    // The id becomes one segment of the path, so characters such as a slash must be encoded.
    pathOf: (id) => `themes/${encodeURIComponent(String(id))}`,
  },
  cellActions: {
    download: {
      run: (rows) => async () => {
        // Opens the packages one after another, waiting for each.
        for (const { theme_id } of rows) await openUrl(themePackageAddress(theme_id));
      },
    },
  },
});
