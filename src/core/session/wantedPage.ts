import { tabStorage } from '../device/storage';
import { isSamePerson, type Session } from '../store/auth';

const STORAGE_KEY = 'wantedPage';

interface WantedPage {
  /** the route with its query */
  address: string;
  /** the router's state for this address */
  state?: unknown;
  /** the person who was on the page; other people are not led there */
  viewer?: Pick<Session, 'customerId' | 'userId'>;
}

/** Remembers the page to open in this tab after the next sign-in. */
export const keepWantedPage = (page: WantedPage) => tabStorage.setItem(STORAGE_KEY, JSON.stringify(page));

export function takeWantedPage(session: Session): WantedPage | undefined {
  const text = tabStorage.getItem(STORAGE_KEY);
  tabStorage.removeItem(STORAGE_KEY);
  if (!text) return;
  const page = JSON.parse(text) as WantedPage;
  return !page.viewer || isSamePerson(page.viewer, session) ? page : undefined;
}
