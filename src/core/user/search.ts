import { apiRequest } from '../http/httpClients';
import type { AppThunk } from '../store/store';
import { containsIgnoringAccents } from '../texts/texts';

/** Something that a learner may open. */
export interface SearchItem {
  name: string;
  description: string | null;
  /** "CP" environment, "TR" track, "RD" module, "AT" activity */
  entity_type_id: 'CP' | 'TR' | 'RD' | 'AT';
  /** its route */
  route_navigation: string | null;
}

/** The service gives this many at most. */
export const SEARCH_LIMIT = 999;

/** All that is open to a learner, or what goes with a text. */
export const searchUsers =
  (customerId: string, userId: string | number, search = ''): AppThunk<Promise<SearchItem[]>> =>
  async (_, getState) => {
    const params = { skip: 0, take: SEARCH_LIMIT, search, type: '' };
    const url = `/${customerId}/search/user/${userId}`;
    return (
      (await apiRequest<SearchItem[]>({ url, method: 'post', params, writes: false }, getState)).data ?? []
    );
  };

/** What goes with a text. A track goes by its name alone. */
export function matchingItems(items: SearchItem[], text: string): SearchItem[] {
  const sought = text.trim();
  if (!sought) return [];
  return items.filter(
    ({ name, description, entity_type_id }) =>
      containsIgnoringAccents(name, sought) ||
      (entity_type_id !== 'TR' && containsIgnoringAccents(description ?? '', sought)),
  );
}
