const CARDS_A_PAGE = 10;

/** One page of a list, counted from 1; a page beyond the last one gives the last, and none at all the first. */
export function pageOf<Item>(items: Item[], page: number, size = CARDS_A_PAGE) {
  const totalPages = Math.ceil(items.length / size);
  const currentPage = Math.max(1, Math.min(page || 1, totalPages));
  const start = (currentPage - 1) * size;
  return { shown: items.slice(start, start + size), currentPage, totalPages };
}
