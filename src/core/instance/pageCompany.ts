import { useEffect } from 'react';
import { type StoreState, useAppSelector } from '../store/store';

/**
 * Whether the page belongs to another company already: it wears its look, and the company's script may have been on it,
 * where it could read what is typed. An empty id stands for no company.
 */
export const selectIsPageOfOther = ({ ui: { pageCompany } }: StoreState, customerId: string) =>
  pageCompany !== null && pageCompany !== customerId.toLowerCase();

/** Opens a page of another company afresh; false until then. Without an id, any page will do. */
export function usePageFor(customerId: string | undefined): boolean {
  const isPageOfOther = useAppSelector(
    (state) => customerId !== undefined && selectIsPageOfOther(state, customerId),
  );
  useEffect(() => {
    if (isPageOfOther) window.location.reload();
  }, [isPageOfOther]);
  return !isPageOfOther;
}
