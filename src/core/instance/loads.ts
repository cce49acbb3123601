import { webServiceRequest } from '../http/httpClients';
import { defineLoad } from '../requests/defineLoad';
import { mayRunScript } from '../session/instanceHost';
import type { AppThunk, StoreState } from '../store/store';
import { setPageCompany } from '../store/ui';
import { selectIsPageOfOther } from './pageCompany';

type Id = string | number;

const infos =
  (path: string, shouldCamelizeKeys = true) =>
  (customerId: Id) => ({
    // Visitors choose the company in the address, so the id may contain anything.
    url: `/${encodeURIComponent(customerId)}/infos/${path}`,
    shouldCamelizeKeys,
    isPersistent: true,
    isPublic: true,
  });

/** Ignores other companies' data, which would replace the styles of the company that the page belongs to. */
const isWanted = (state: StoreState, customerId: Id) => !selectIsPageOfOther(state, String(customerId));

/** Loads a company's settings. These and the following loads also work before signing in. */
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

/** Loads the company's own script, if it may run here. From then on, the page belongs to this company. */
export const loadCompanyScript =
  (customerId: string): AppThunk =>
  (dispatch) => {
    dispatch(setPageCompany(customerId.toLowerCase()));
    if (mayRunScript(customerId)) dispatch(loadInstanceCustomJs(customerId));
  };

/** Loads the company's texts. Without `languageId`, the service uses the signed-in person's language. */
export const loadLabels = defineLoad({
  entity: 'labels',
  request: (customerId: Id, userId: Id, languageId?: string, clearCache = true) => {
    const url = '/getLabels.aspx';
    const format = { returnFormat: 'json', clearCache };
    return {
      url,
      service: webServiceRequest,
      shouldCamelizeKeys: false,
      isPersistent: true,
      // Give up early, because the page can show its built-in texts instead.
      timeout: 15_000,
      params: { customerId, userId, ...(languageId && { languageId }), ...format },
      // Only visitors load texts in a language other than their own.
      keptAs: userId ? { url, params: { customerId, userId, ...format } } : undefined,
    };
  },
});
