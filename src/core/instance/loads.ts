import { webServiceRequest } from '../http/httpClients';
import { defineLoad } from '../loads/defineLoad';
import type { AppThunk, StoreState } from '../store/store';
import { setPageCompany } from '../store/ui';
import { selectIsPageOfOther } from './pageCompany';

type Id = string | number;

const infos =
  (path: string, shouldCamelizeKeys = true) =>
  (customerId: Id) => ({
    // A visitor's address names the company.
    url: `/${encodeURIComponent(customerId)}/infos/${path}`,
    shouldCamelizeKeys,
    isPersistent: true,
    isPublic: true,
  });

/** A page wears the look of one company: no other one's may come into its place. */
const isWanted = (state: StoreState, customerId: Id) => !selectIsPageOfOther(state, String(customerId));

/** What an instance (a company) shows and allows. All of it may be read before signing in. */
export const loadInstanceSettings = defineLoad({
  entity: 'instanceSettings',
  request: infos('settings'),
  isWanted,
});
export const loadInstanceSettingsLogo = defineLoad({
  entity: 'instanceLogo',
  request: infos('logo'),
  isWanted,
});
export const loadInstanceColors = defineLoad({
  entity: 'instanceColors',
  request: infos('instanceColors'),
  isWanted,
});
const loadInstanceCustomJs = defineLoad({
  entity: 'instanceCustomJs',
  request: infos('customJs', false),
  isWanted,
});
export const loadInstanceSystemSettings = defineLoad({
  entity: 'instanceSystemSettings',
  request: infos('settings/system'),
  isWanted,
});

/** Lets a company's own script onto the page, which is that company's from then on. */
export const loadCompanyScript =
  (customerId: string): AppThunk =>
  (dispatch) => {
    dispatch(setPageCompany(customerId.toLowerCase()));
    dispatch(loadInstanceCustomJs(customerId));
  };

export const loadLabels = defineLoad({
  entity: 'labels',
  request: (customerId: Id, userId: Id, languageId?: string, clearCache = true) => ({
    url: '/getLabels.aspx',
    service: webServiceRequest,
    shouldCamelizeKeys: false,
    isPersistent: true,
    // Without them the page shows the built-in texts.
    timeout: 15_000,
    params: { customerId, userId, ...(languageId && { languageId }), returnFormat: 'json', clearCache },
  }),
});
