import { defineLoad } from '~/core/requests/defineLoad';

/**
 * Loads the company's settings into an entity of their own, so that editing them doesn't change the settings
 * that the page uses.
 */
export const loadEditedSettings = defineLoad({
  entity: 'instanceSettings__inEditor',
  request: (customerId: string) => ({ url: `/${customerId}/infos/settings`, shouldUseOfflineData: false }),
});
