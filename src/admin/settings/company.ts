/*
 * Adds the entity `instanceCustomCss` to the store's types by merging into `EntityBodies`, and
 * defines the request that fills it.
 */
import { defineLoad } from '~/core/loads/defineLoad';

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    instanceCustomCss: ResultBody<{ customCssText?: string }>;
  }
}

/** The company's own style sheet, for its editor. */
export const loadInstanceCustomCss = defineLoad({
  entity: 'instanceCustomCss',
  request: (customerId: string) => ({ url: `/${customerId}/infos/customCss`, shouldUseOfflineData: false }),
});
