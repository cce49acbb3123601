import { apiRequest } from '../http/httpClients';
import type { AppThunk } from '../store/store';
import { containsIgnoringAccents } from '../texts/texts';

/** An item that a learner may open. */
export interface SearchItem {
  name: string;
  description: string | null;
  /** "CP" environment, "TR" track, "RD" module, "AT" activity */
  entity_type_id: 'CP' | 'TR' | 'RD' | 'AT';
  /** route of the item */
  route_navigation: string | null;
}

/** Highest number of items that the service returns. */
export const SEARCH_LIMIT = 999;

/** Finds everything that a learner may open, or only the items that match `search`. */
export const searchUsers =
  (customerId: string, userId: string | number, search = ''): AppThunk<Promise<SearchItem[]>> =>
  async (_, getState) => {
    const params = { skip: 0, take: SEARCH_LIMIT, search, type: '' };
    const url = `/${customerId}/search/user/${userId}`;
    return (
      (await apiRequest<SearchItem[]>({ url, method: 'post', params, writes: false }, getState)).data ?? []
    );
  };

/** The items that match a text. For tracks, only the name counts. */
export function matchingItems(items: SearchItem[], text: string): SearchItem[] {
  const sought = text.trim();
  if (!sought) return [];
  return items.filter(
    ({ name, description, entity_type_id }) =>
      containsIgnoringAccents(name, sought) ||
      (entity_type_id !== 'TR' && containsIgnoringAccents(description ?? '', sought)),
  );
}
