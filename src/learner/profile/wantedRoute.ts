import { matchPath } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses';
import { ROUTES } from '~/shell/routes';

/** Where to go on from a page that came between: the address names a route, and nothing but a learner's own counts. */
export function wantedRoute(location: { search: string }): string | undefined {
  const address = getQuerystringByKey(location, 'redirect') ?? '';
  const path = address.split('?')[0] ?? '';
  return ROUTES.some((route) => !route.isPublic && matchPath(route.path, path)) ? address : undefined;
}
