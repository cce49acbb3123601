import { type Path, parsePath } from 'react-router';

export type Place = Pick<Path, 'pathname' | 'search'>;

export const placeOf = (route: string): Place => ({ pathname: '/', search: '', ...parsePath(route) });

/** What an address says of a page itself: the administration's screen over it, and the records that it names. */
export const namesOf = (search: string) =>
  [...new URLSearchParams(search)].filter(([name]) => name === 'editor' || /id$/i.test(name));

/**
 * The page that an address leads to, as a text. Filters, tabs and places in a list are left out: changing them leads to
 * no other page.
 */
export function pageOf({ pathname, search }: Place): string {
  const names = namesOf(search)
    .sort()
    .map(([name, value]) => `${name}=${value}`);
  return names.length > 0 ? `${pathname}?${names.join('&')}` : pathname;
}

/** The page on which an administration screen may lie, and which stays where it is meanwhile. */
export const pageBeneath = (place: Place): string =>
  new URLSearchParams(place.search).has('editor') ? place.pathname : pageOf(place);
