import { save } from '~/core/http/saves';
import { selectResult } from '~/core/store/entities';
import { loadCustomerTokenSync } from '~/core/user/customerToken';
import { defineRecordLoad } from '../kit/editors/useRecordLoads';
import type { CompanyPart } from './companyEditor';

const loadInfos = defineRecordLoad('importData__inEditor', 'infos/token');

/** Whether rankings are worked out now and then, rather than with each answer. It lies in what else is known of the company. */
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
      const data = {
        ...selectResult(state, 'importData__inEditor'),
        enableRankingCache,
        ranking_view_type_id,
        disableSuccessMessage: true,
      };
      await dispatch(save({ url: `/${customerId}/infos`, method: 'put', data }, { silent: true }));
      void dispatch(loadCustomerTokenSync(customerId));
    },
};
