import { appConfig } from '~/core/config';
import { selectInstanceColors } from '~/core/instance/selectors';
import { selectSession } from '~/core/store/auth';
import type { StoreState } from '~/core/store/store';
import { PT_BR } from '~/core/translation/languages';
import { selectUser } from '~/core/user/user';
import { isInEnvironment } from '~/shell/theme/themeName';

/** A message from the authoring tool. Its fields come from outside, so check them before use. */
export interface KordexFrameMessage {
  type?: unknown;
  /** id of the course */
  id?: unknown;
  /** address of the course's package */
  fileUrl?: unknown;
}

/**
 * Origin of the authoring tool, such as "https://tool.example". Addresses of its pages are made by adding a
 * path.
 */
export const kordexOrigin = () => appConfig().application.BASE_KORDEX_URL;

/**
 * Address of the tool with a course, or with an empty one. The address contains the session's token, so use
 * it only for the tool's frame.
 */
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

/** Colours for the tool: those of the environment around the editor, or else the company's. */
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
