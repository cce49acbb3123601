import { useLocation } from 'react-router';
import { selectInstanceColors } from '~/core/instance/selectors';
import { useAppSelector } from '~/core/store/store';
import { EMPTY_THEME, isInEnvironment, selectThemeName } from './themeName';

const HEX_COLOR = /^[0-9a-f]{3,8}$/i;

/**
 * The company's colours as CSS variables. In an environment, the style sheet of the theme overrides them as
 * soon as it has loaded.
 */
export function ColorVariables() {
  const colors = useAppSelector(selectInstanceColors);
  const themeName = useAppSelector(selectThemeName);
  const { pathname } = useLocation();
  const hasTheme = isInEnvironment(pathname) && themeName && themeName !== EMPTY_THEME;
  const declarations = Object.entries(colors)
    .filter(([, value]) => HEX_COLOR.test(value))
    .map(([name, value]) => `--${name.replace(/^color/, 'color-')}: #${value};`);
  const palette = `:root { ${declarations.join(' ')} }`;
  // In the base layer, the company's colours give way to those of the theme's style sheet, whichever loads
  // first.
  return <style>{hasTheme ? `@layer base { ${palette} }` : palette}</style>;
}
