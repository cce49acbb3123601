import { useEffect } from 'react';
import { type StoreState, useAppSelector } from '../store/store';

/**
 * Whether the page already belongs to another company, whose script could read what people type. An empty id
 * counts as no company.
 */
export const selectIsPageOfOther = ({ ui: { pageCompany } }: StoreState, customerId: string) =>
  pageCompany !== null && pageCompany !== customerId.toLowerCase();

/** Reloads a page that belongs to another company. Returns false until the page may be used. */
export function usePageFor(customerId: string | undefined): boolean {
  const isPageOfOther = useAppSelector(
    (state) => customerId !== undefined && selectIsPageOfOther(state, customerId),
  );
  useEffect(() => {
    if (isPageOfOther) window.location.reload();
  }, [isPageOfOther]);
  return !isPageOfOther;
}
