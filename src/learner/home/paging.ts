const CARDS_A_PAGE = 10;

/**
 * A page of a list, counted from 1. Numbers beyond the end give the last page; without a number, the first.
 */
export function pageOf<Item>(items: Item[], page: number, size = CARDS_A_PAGE) {
  const totalPages = Math.ceil(items.length / size);
  const currentPage = Math.max(1, Math.min(page || 1, totalPages));
  const start = (currentPage - 1) * size;
  return { shown: items.slice(start, start + size), currentPage, totalPages };
}
