import { matchPath, useLocation, useNavigate } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { useIsOpen } from '~/core/loads/useIsOpen';
import { ROUTES } from '~/shell/routes';

/** Where to go on from a page that came between: the address names a route, and nothing but a learner's own counts. */
export function wantedRoute(location: { search: string }): string | undefined {
  const address = getQuerystringByKey(location, 'redirect') ?? '';
  const path = address.split('?')[0] ?? '';
  return ROUTES.some((route) => !route.isPublic && matchPath(route.path, path)) ? address : undefined;
}

/** Leads on from such a page, or to another one, unless people have left it by themselves meanwhile. */
export function useMoveOn() {
  const navigate = useNavigate();
  const location = useLocation();
  const isOpen = useIsOpen();
  return (otherwise: string) => {
    if (isOpen.current) navigate(wantedRoute(location) ?? otherwise, { replace: true });
  };
}
