import { useEffect } from 'react';
import { type StoreState, useAppSelector } from '../store/store';

/**
 * Whether the page has loaded the script of a company other than `customerId`. That script could read what
 * people type. An empty `customerId` means a page without a company.
 */
export const selectIsPageOfOther = ({ ui: { pageCompany } }: StoreState, customerId: string) =>
  pageCompany !== null && pageCompany !== customerId.toLowerCase();

/**
 * Reloads the page if another company's script runs in it. Returns false while the page must not show
 * anything yet.
 */
export function usePageFor(customerId: string | undefined): boolean {
  const isPageOfOther = useAppSelector(
    (state) => customerId !== undefined && selectIsPageOfOther(state, customerId),
  );
  useEffect(() => {
    if (isPageOfOther) window.location.reload();
  }, [isPageOfOther]);
  return !isPageOfOther;
}
