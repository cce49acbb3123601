import { defineLoad } from '~/core/loads/defineLoad';

/** Loads the company's settings for editing, apart from those that the page is using. */
export const loadEditedSettings = defineLoad({
  entity: 'instanceSettings__inEditor',
  request: (customerId: string) => ({ url: `/${customerId}/infos/settings`, shouldUseOfflineData: false }),
});
