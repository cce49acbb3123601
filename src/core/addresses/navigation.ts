type Navigator = (to: string, options?: { replace?: boolean; state?: unknown }) => void | Promise<void>;

let navigator: Navigator | undefined;

/** Receives the router's function, so that actions outside components can also navigate. */
export function setNavigator(value: Navigator) {
  navigator = value;
}

export const navigate: Navigator = (to, options) => navigator?.(to, options);

/** The route in an address of this application; undefined for other addresses. */
export function ownRoute({ origin, pathname, hash }: URL): string | undefined {
  const page = window.location;
  const isHere = origin === page.origin && pathname === page.pathname;
  return isHere && hash.startsWith('#/') ? hash.slice(1) : undefined;
}

/**
 * The parameters after the route (`#/...?a=1`), then those of the page (`?a=1#/...`). Only the route's change
 * during a visit, so they win.
 */
function addressParams(): URLSearchParams {
  const routeQuery = window.location.hash.split('?').slice(1).join('?');
  return new URLSearchParams([routeQuery, window.location.search.slice(1)].filter(Boolean).join('&'));
}

/** Moves the page's parameters into the route, where they can change without reloading the page. */
export function movePageQueryToRoute() {
  const { pathname, search, hash } = window.location;
  if (!search) return;
  const route = hash.split('?')[0];
  window.history.replaceState(window.history.state, '', `${pathname}${route}?${addressParams()}`);
}

/** A parameter of the page or its route. The case of the name does not matter. */
export function addressParam(name: string): string | undefined {
  for (const [key, value] of addressParams()) {
    if (key.toLowerCase() === name.toLowerCase() && value) return value;
  }
}

const ENCODED = /^[\w.~%!*'()-]+$/;

/**
 * Returns the address of the sign-in form, in the current language. After signing in, people are sent to
 * `redirectUri`, together with a key that proves who they are.
 */
export function signInAddress({
  customerId,
  redirectUri,
}: {
  customerId?: string;
  redirectUri?: string;
}): string {
  const languageId = addressParam('languageId');
  const query = [
    languageId && `languageId=${encodeURIComponent(languageId)}`,
    customerId && `customerId=${encodeURIComponent(customerId)}`,
    // Addresses that come from a link to the older sign-in page (`/newlogin`) are already encoded.
    redirectUri &&
      `redirect_uri=${ENCODED.test(redirectUri) ? redirectUri : encodeURIComponent(redirectUri)}`,
  ];
  return `/loginform?${query.filter(Boolean).join('&')}`;
}
