import { save } from '~/core/http/saves';
import { selectInfosToken } from '~/core/user/customerToken';
import { defineRecordLoad } from '../editors/useRecordLoads';
import type { CompanyPart } from './companyEditor';

const loadInfos = defineRecordLoad('importData', 'infos/token');

/** Whether rankings are worked out now and then, rather than with each answer. It lies in what else is known of the company. */
export const rankingCache: CompanyPart = {
  entity: 'importData',
  load: (customerId) => loadInfos(customerId, ''),
  read: (state) => ({ enableRankingCache: selectInfosToken(state).enableRankingCache }),
  save: ({ enableRankingCache }, { state, customerId }) => {
    const ranking_view_type_id = enableRankingCache ? 'cache' : 'real_time';
    const data = { ...selectInfosToken(state), enableRankingCache, ranking_view_type_id };
    return save({ url: `/${customerId}/infos`, method: 'put', data }, { silent: true });
  },
};
