import type { AppThunk, StoreState } from '../store/store';
import { setPageCompany } from '../store/ui';
import { loadInstanceCustomJs } from './loads';

/**
 * Whether another company's script has been on this page, where it could read what is typed. Then the page must be
 * opened afresh; an empty id stands for no company.
 */
export const selectIsPageOfOther = ({ ui: { pageCompany } }: StoreState, customerId: string) =>
  pageCompany !== null && pageCompany !== customerId.toLowerCase();

/** Lets a company's own script onto the page, which is that company's from then on. */
export const loadCompanyScript =
  (customerId: string): AppThunk =>
  (dispatch) => {
    dispatch(setPageCompany(customerId.toLowerCase()));
    dispatch(loadInstanceCustomJs(customerId));
  };
