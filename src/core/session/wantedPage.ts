import { tabStorage } from '../device/storage';
import { isSamePerson, type Session } from '../store/auth';

const STORAGE_KEY = 'wantedPage';

interface WantedPage {
  /** the route with its query */
  address: string;
  /** what the router keeps with the address */
  state?: unknown;
  /** who was looking at it; other people are not led there */
  viewer?: Pick<Session, 'customerId' | 'userId'>;
}

/** Remembers for this tab which page to open after signing in, in whatever way. */
export const keepWantedPage = (page: WantedPage) => tabStorage.setItem(STORAGE_KEY, JSON.stringify(page));

export function takeWantedPage(session: Session): WantedPage | undefined {
  const text = tabStorage.getItem(STORAGE_KEY);
  tabStorage.removeItem(STORAGE_KEY);
  if (!text) return;
  const page = JSON.parse(text) as WantedPage;
  return !page.viewer || isSamePerson(page.viewer, session) ? page : undefined;
}
