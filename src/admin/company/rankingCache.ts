/*
 * Connects one form switch to a field of the company's general data: reading compares the stored
 * type with 'cache', and saving translates the switch back and sends it along with the rest of the
 * record.
 */
import { save } from '~/core/requests/saves';
import { selectResult } from '~/core/store/entities';
import { loadCustomerTokenSync } from '~/core/user/customerToken';
import { defineRecordLoad } from '../kit/editors/useRecordLoads';
import type { CompanyPart } from './companyEditor';

const loadInfos = defineRecordLoad('importData__inEditor', 'infos/token');

/**
 * Switch for whether rankings are calculated at intervals instead of after each answer. The service stores it
 * with the company's general data.
 */
export const rankingCache: CompanyPart = {
  entity: 'importData__inEditor',
  load: (customerId) => loadInfos(customerId, ''),
  read: (state) => ({
    enableRankingCache: selectResult(state, 'importData__inEditor')?.ranking_view_type_id === 'cache',
  }),
  save:
    ({ enableRankingCache }, { state, customerId }) =>
    async (dispatch) => {
      const ranking_view_type_id = enableRankingCache ? 'cache' : 'real_time';
      // The stored record is spread first, so that the fields after it replace its old values.
      const data = {
        ...selectResult(state, 'importData__inEditor'),
        enableRankingCache,
        ranking_view_type_id,
        disableSuccessMessage: true,
      };
      await dispatch(save({ url: `/${customerId}/infos`, method: 'put', data }, { silent: true }));
      // Starts after the save has succeeded and is not awaited, so the editor's save does not wait
      // for it.
      void dispatch(loadCustomerTokenSync(customerId));
    },
};
