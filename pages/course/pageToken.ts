import { pageParameters } from './pageParameters';

const KEPT = 'courseWindow';
const OPENED = 'courseWindowOpened';

export interface Opening {
  token: string;
  /** Address of the page that opened this one. */
  openedBy: string;
  /** Whether this is a reload of an address that the platform has already allowed. */
  isAllowed?: boolean;
}

/**
 * Remembers for a reload that the course may be opened, because its address expires after two minutes.
 * Courses on the same host can read this, so store no secrets.
 */
export function rememberOpened(openedBy: string) {
  try {
    sessionStorage.setItem(OPENED, JSON.stringify({ openedBy, search: window.location.search }));
  } catch {
    // Storage may be blocked in a frame. A frame can do without, because reloading the application gives its
    // frame a new address.
  }
}

function openedBefore(): Opening | undefined {
  try {
    const opened = JSON.parse(sessionStorage.getItem(OPENED) ?? '{}') as {
      openedBy: string;
      search?: string;
    };
    if (opened.search !== window.location.search) return;
    return { token: '', openedBy: opened.openedBy, isAllowed: true };
  } catch {
    return undefined;
  }
}

/**
 * Browsers may block storage in a frame of another site. Then `window.name` keeps the token during the
 * reload.
 */
function keep(opening: Opening) {
  try {
    sessionStorage.setItem(KEPT, JSON.stringify(opening));
  } catch {
    window.name = KEPT + opening.token;
  }
}

function takeKept(): Opening | undefined {
  try {
    const kept = sessionStorage.getItem(KEPT);
    sessionStorage.removeItem(KEPT);
    return kept ? (JSON.parse(kept) as Opening) : undefined;
  } catch {
    if (!window.name.startsWith(KEPT)) return;
    const token = window.name.slice(KEPT.length);
    window.name = '';
    // Read the framing site from the browser, because an address could be forged.
    return { token, openedBy: window.location.ancestorOrigins[0] ?? '' };
  }
}

/**
 * Removes the session's token from the page's address, where a course on the same host could read it. This
 * reloads the page, so the first call returns undefined.
 */
export function takeOpening(): Opening | undefined {
  const kept = takeKept();
  if (kept) return kept;

  const { origin, pathname, search } = window.location;
  const { auth } = pageParameters(search);
  const openedBy = document.referrer;
  if (!auth) return openedBefore() ?? { token: '', openedBy };
  keep({ token: decodeURIComponent(auth), openedBy });
  const address = origin + pathname + search.replace(/[?&]auth=[^?&]*/g, '');
  // Removes the token from the address before the reload, because the reloaded page gets this address as its
  // referrer.
  window.history.replaceState(null, '', address);
  window.location.replace(address);
}
