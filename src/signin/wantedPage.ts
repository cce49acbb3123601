import type { Location } from 'react-router';

const STORAGE_KEY = 'wantedPage';

/** Remembers for this tab where a visitor wanted to go, until they have signed in, by whatever way. */
export const keepWantedPage = (page: Location) => sessionStorage.setItem(STORAGE_KEY, JSON.stringify(page));

export function takeWantedPage(): Location | undefined {
  const page = sessionStorage.getItem(STORAGE_KEY);
  sessionStorage.removeItem(STORAGE_KEY);
  return page ? (JSON.parse(page) as Location) : undefined;
}
