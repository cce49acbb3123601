import { matchPath, useLocation, useNavigate } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { useIsOpen } from '~/core/requests/useIsOpen';
import { ROUTES } from '~/shell/routes/routes';

/**
 * The address at which the learner continues, from the parameter `redirect`. Only the application's own
 * non-public routes are accepted.
 */
export function wantedRoute(location: { search: string }): string | undefined {
  const address = getQuerystringByKey(location, 'redirect') ?? '';
  const path = address.split('?')[0] ?? '';
  return ROUTES.some((route) => !route.isPublic && matchPath(route.path, path)) ? address : undefined;
}

/**
 * Returns a function that leads to the wanted address or to `otherwise`, unless the person has already left
 * the page.
 */
export function useMoveOn() {
  const navigate = useNavigate();
  const location = useLocation();
  const isOpen = useIsOpen();
  return (otherwise: string) => {
    if (isOpen.current) navigate(wantedRoute(location) ?? otherwise, { replace: true });
  };
}
