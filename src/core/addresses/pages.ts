import { type Path, parsePath } from 'react-router';

export type Place = Pick<Path, 'pathname' | 'search'>;

export const placeOf = (route: string): Place => ({ pathname: '/', search: '', ...parsePath(route) });

/** Parameters that identify a page: the open administration screen and the ids of records. */
export const namesOf = (search: string) =>
  [...new URLSearchParams(search)].filter(([name]) => name === 'editor' || /id$/i.test(name));

/** Identifies a page by its address. Filters, tabs and positions in a list do not count. */
export function pageOf({ pathname, search }: Place): string {
  const names = namesOf(search)
    .sort()
    .map(([name, value]) => `${name}=${value}`);
  return names.length > 0 ? `${pathname}?${names.join('&')}` : pathname;
}

/** The page that stays visible beneath an administration screen. */
export const pageBeneath = (place: Place): string =>
  new URLSearchParams(place.search).has('editor') ? place.pathname : pageOf(place);
