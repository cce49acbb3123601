import { pageParameters } from './pageParameters';

const KEPT = 'courseWindow';

interface Opening {
  token: string;
  /** the page that opened this one */
  openedBy: string;
}

/**
 * Takes the session's token out of the page's address. A course from the same host could read the address of the page
 * that holds it, and even the one that the page was first opened with, so the page begins anew without the token.
 * Gives nothing while it does.
 */
export function takeOpening(): Opening | undefined {
  const kept = sessionStorage.getItem(KEPT);
  sessionStorage.removeItem(KEPT);
  if (kept) return JSON.parse(kept) as Opening;

  const { origin, pathname, search } = window.location;
  const { auth } = pageParameters(search);
  const openedBy = document.referrer;
  if (!auth) return { token: '', openedBy };
  sessionStorage.setItem(KEPT, JSON.stringify({ token: decodeURIComponent(auth), openedBy }));
  window.location.replace(origin + pathname + search.replace(/[?&]auth=[^?&]*/g, ''));
}
