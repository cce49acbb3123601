import { tabStorage } from '../storage';
import { isSamePerson, type Session } from '../store/auth';

const STORAGE_KEY = 'wantedPage';

interface WantedPage {
  /** the route with its query */
  address: string;
  /** what the router keeps with the address */
  state?: unknown;
  /** who was looking at it; nobody else is brought there */
  viewer?: Pick<Session, 'customerId' | 'userId'>;
}

/** Remembers for this tab where somebody wants to go, until they have signed in, by whatever way. */
export const keepWantedPage = (page: WantedPage) => tabStorage.setItem(STORAGE_KEY, JSON.stringify(page));

export function takeWantedPage(session: Session): WantedPage | undefined {
  const text = tabStorage.getItem(STORAGE_KEY);
  tabStorage.removeItem(STORAGE_KEY);
  if (!text) return;
  const page = JSON.parse(text) as WantedPage;
  return !page.viewer || isSamePerson(page.viewer, session) ? page : undefined;
}
