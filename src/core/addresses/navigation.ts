type Navigator = (to: string, options?: { replace?: boolean; state?: unknown }) => void | Promise<void>;

let navigator: Navigator | undefined;

/** The shell hands in the router's own function, so that actions outside the screens can move on too. */
export function setNavigator(value: Navigator) {
  navigator = value;
}

export const navigate: Navigator = (to, options) => navigator?.(to, options);

/** The route that an address leads to, when it is one of the application's own. */
export function ownRoute({ origin, pathname, hash }: URL): string | undefined {
  const page = window.location;
  const isHere = origin === page.origin && pathname === page.pathname;
  return isHere && hash.startsWith('#/') ? hash.slice(1) : undefined;
}

/** Parameters of the page's address, of the route's query and of its own; the route's was written last. */
function addressParams(): URLSearchParams {
  const routeQuery = window.location.hash.split('?').slice(1).join('?');
  return new URLSearchParams([routeQuery, window.location.search.slice(1)].filter(Boolean).join('&'));
}

/** Moves the page's own query behind the route's, where the application can change it without loading afresh. */
export function movePageQueryToRoute() {
  const { pathname, search, hash } = window.location;
  if (!search) return;
  const route = hash.split('?')[0];
  window.history.replaceState(window.history.state, '', `${pathname}${route}?${addressParams()}`);
}

/** One parameter of the page's address, whatever the case of its name; its value keeps its case. */
export function addressParam(name: string): string | undefined {
  for (const [key, value] of addressParams()) {
    if (key.toLowerCase() === name.toLowerCase() && value) return value;
  }
}

const ENCODED = /^[\w.~%!*'()-]+$/;

/**
 * The sign-in form's address, for an instance and with the address that gets the key afterwards. A language that the
 * page was opened in stays.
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
    // An address that went through `/newlogin` still carries one layer of encoding.
    redirectUri &&
      `redirect_uri=${ENCODED.test(redirectUri) ? redirectUri : encodeURIComponent(redirectUri)}`,
  ];
  return `/loginform?${query.filter(Boolean).join('&')}`;
}
