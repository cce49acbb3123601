import type { AllowListEntry } from '../../src/admin/allowList/allowList';
import type { Family } from '../kit/family';
import { listOf } from '../kit/lists';

/** Network addresses from which people may use a company's platform. */
export const allowList: Family = {
  editors: {
    'allowList/all': {
      'GET /api/:customerId/allowList': ({ instance }) => listOf(instance.allow_list),
      'PUT /api/:customerId/allowList': ({ instance, body }) => {
        instance.allow_list = body<AllowListEntry[]>();
      },
    },
  },
};
