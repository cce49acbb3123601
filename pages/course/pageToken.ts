import { pageParameters } from './pageParameters';

const KEPT = 'courseWindow';
const OPENED = 'courseWindowOpened';

export interface Opening {
  token: string;
  /** the page that opened this one */
  openedBy: string;
  /** the platform allowed this very address before, and the page is only loaded again */
  isAllowed?: boolean;
}

/**
 * Remembers the permission to open a course, for a reload: the address is valid for two minutes, and loses the
 * session's token. Courses of the same host can read this: it holds no secret.
 */
export function rememberOpened(openedBy: string) {
  try {
    sessionStorage.setItem(OPENED, JSON.stringify({ openedBy, search: window.location.search }));
  } catch {
    // A page in a frame is not reloaded by people.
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

/** Browsers may keep nothing for a page that another site frames. The name of its window lasts, too. */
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
    // The address can be forged, so the framing site is read from the browser.
    return { token, openedBy: window.location.ancestorOrigins[0] ?? '' };
  }
}

/**
 * Takes the session's token out of the page's address. A course from the same host could read the address of the page
 * that holds it, and even the one that the page was first opened with, so the page begins anew without the token.
 * Gives nothing while it does.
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
  // The next page is told which one it came from.
  window.history.replaceState(null, '', address);
  window.location.replace(address);
}
