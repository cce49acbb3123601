import slugify from 'slugify';
import { safeAddress } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import type { StoreState } from '~/core/store/store';
import { updateStyleTimestamp } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { loadThemes, selectThemes } from '../environments/themes';
import { recordEditor } from '../kit/editors/recordEditor';
import { InputMediaLibraryTheme } from './InputMediaLibraryTheme';
import { loadTheme, postTheme, type ThemeValues } from './themes';

/** A theme's id is made from its first name, and stays when people rename the theme. */
const idOf = ({ theme_id, name = '' }: Partial<ThemeValues>) => theme_id ?? slugify(name, { lower: true });

/**
 * The id names the theme's folder, beside those of the platform's themes, so a new theme must not take the id
 * of another.
 */
function faultOfName(theme: Partial<ThemeValues>, state: StoreState) {
  if (theme.theme_id) return;
  const id = idOf(theme);
  if (/^\.*$/.test(id)) return 'vyx.admin.ThemeForm.NameWithoutLetters';
  const isTaken = selectThemes(state).some(({ theme_id }) => theme_id.toLowerCase() === id);
  return isTaken ? 'vyx.admin.ThemeForm.NameTaken' : undefined;
}

function ThemeExplanation() {
  const t = useTranslate();
  const address = safeAddress(appConfig().themesArticleAddress);
  if (!address) return null;
  return (
    <div className="FormEngine__Field">
      <MessageAlert>
        {t('vyx.general.themeExplanation')}{' '}
        <a href={address} target="_blank" rel="noopener noreferrer">
          {t('vyx.general.themeExplanationTwo')}
        </a>
        .
      </MessageAlert>
    </div>
  );
}

/** Edits a theme of the company: its name, and the archive with its style sheet and pictures. */
export default recordEditor({
  form: 'editorThemeForm',
  block: 'ThemeForm',
  entity: 'theme',
  load: loadTheme,
  param: 'themeId',
  path: 'themes',
  id: 'theme_id',
  findNew: { by: 'theme_id', isUnique: true, list: (customerId) => loadThemes(customerId, true) },
  needs: [
    {
      entity: 'themes',
      load: (customerId, { themeId }) => (themeId ? undefined : loadThemes(customerId)),
    },
  ],
  read: (theme): Partial<ThemeValues> => theme,
  start: {},
  elements: [
    { component: ThemeExplanation },
    {
      type: 'InputText',
      name: 'name',
      label: 'vyx.general.name',
      placeholder: 'vyx.admin.ThemeForm.NamePlaceholder',
      maxLength: 50,
      required: true,
      check: faultOfName,
    },
    { component: InputMediaLibraryTheme, checks: 'file', names: { file: 'vyx.admin.ThemeForm.Archive' } },
  ],
  send: (theme) => ({ ...theme, theme_id: idOf(theme), category: 'meus temas' }),
  store:
    ({ customerId, ...theme }, _values, _context, notices) =>
    async (dispatch) => {
      const response = await dispatch(postTheme(customerId, theme, notices));
      // Reloads the style sheets, because the page under this screen may use the theme.
      dispatch(updateStyleTimestamp());
      return response;
    },
});
