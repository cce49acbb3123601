import { defineLoad } from '~/core/loads/defineLoad';

/** The company's settings as they are stored now; the page goes on with those that it has. */
export const loadEditedSettings = defineLoad({
  entity: 'instanceSettings__inEditor',
  request: (customerId: string) => ({ url: `/${customerId}/infos/settings`, shouldUseOfflineData: false }),
});
