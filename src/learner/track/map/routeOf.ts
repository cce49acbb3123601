import { parseUrl } from '~/core/addresses/addresses';

/** Reads a route of this application from a map's address, which may lack its "#" or first "/". */
export function routeOf(text: unknown): string | undefined {
  const route = String(text ?? '')
    .trim()
    .replace(/^#?\/?/, '');
  return route && !parseUrl(route) ? `/${route}` : undefined;
}
