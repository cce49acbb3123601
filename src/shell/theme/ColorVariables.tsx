import { useLocation } from 'react-router';
import { selectInstanceColors } from '~/core/instance/selectors';
import { useAppSelector } from '~/core/store/store';
import { EMPTY_THEME, selectThemeName } from './themeName';

const ENVIRONMENT_PAGE = /competition\/\d/;
const HEX_COLOR = /^[0-9a-f]{3,8}$/i;

/**
 * The company's colours for the whole page. An environment with a theme of its own takes its colours from the
 * theme's style sheet; until the theme is known, the company's hold.
 */
export function ColorVariables() {
  const colors = useAppSelector(selectInstanceColors);
  const themeName = useAppSelector(selectThemeName);
  const { pathname } = useLocation();
  if (ENVIRONMENT_PAGE.test(pathname) && themeName && themeName !== EMPTY_THEME) return null;

  const declarations = Object.entries(colors)
    .filter(([, value]) => HEX_COLOR.test(value))
    .map(([name, value]) => `--${name.replace(/^color/, 'color-')}: #${value};`);
  return <style>{`:root { ${declarations.join(' ')} }`}</style>;
}
