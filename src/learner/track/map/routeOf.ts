/** A route of this application, however the map writes it: with or without its "#" and its first "/". */
export function routeOf(text: unknown): string | undefined {
  const route = String(text ?? '')
    .trim()
    .replace(/^#?\/?/, '');
  return route && !URL.canParse(route) ? `/${route}` : undefined;
}
