import type { AllowListEntry } from '../../src/admin/allowList/allowList';
import type { Family } from '../kit/family';
import { listOf } from '../kit/lists';

/** The addresses from which a company's platform may be used. */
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
