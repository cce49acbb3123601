import { appConfig } from '~/core/config';
import { selectInstanceColors } from '~/core/instance/selectors';
import { selectSession } from '~/core/store/auth';
import type { StoreState } from '~/core/store/store';
import { PT_BR } from '~/core/translation/languages';
import { selectUser } from '~/core/user/user';
import { isInEnvironment } from '~/shell/theme/themeName';

/** What the authoring tool tells its frame's page. It comes from outside: check what matters. */
export interface KordexFrameMessage {
  type?: unknown;
  /** of the course */
  id?: unknown;
  /** where its package can be fetched */
  fileUrl?: unknown;
}

/** The tool's own origin, which is all that its address begins with. */
export const kordexOrigin = () => appConfig().application.BASE_KORDEX_URL;

/** The tool with a course, or with an empty one. It signs people in by the token, so the address is for its frame alone. */
export function kordexAddress(state: StoreState, course: string | undefined): string {
  const { customerId = '', userId = '', accessToken = '' } = selectSession(state);
  const place = Object.entries({
    sso: customerId,
    user: userId,
    provider: 'orvane',
    token: accessToken,
    environment: 'prod',
    course: course || 'new',
  }).map(([name, value]) => `/${name}/${encodeURIComponent(value)}`);
  const language = selectUser(state).languageId?.trim() || PT_BR;
  return `${kordexOrigin()}${place.join('')}?lang=${language}`;
}

const ENVIRONMENT_COLORS = [1, 2, 3, 4, 5, 6, 7];

/** What the tool is to wear: the colours of the environment around the editor, else the company's. */
export function kordexColors(state: StoreState, pathname: string): Record<string, string> {
  if (isInEnvironment(pathname)) {
    const style = getComputedStyle(document.documentElement);
    return Object.fromEntries(
      ENVIRONMENT_COLORS.map((place) => [`color${place}`, style.getPropertyValue(`--color-${place}`).trim()]),
    );
  }
  const own = Object.entries(selectInstanceColors(state));
  return Object.fromEntries(own.map(([name, value]) => [name, `#${value}`]));
}
