import { defineLoad } from '~/core/loads/defineLoad';

interface Named {
  name: string;
}

/** With it people sign up from other sites: it gives them groups, and tracks in some environments. */
export interface RegisterKey {
  register_key_id: string;
  /** people can sign up with it */
  status: boolean;
  competitions: (Named & { groups: Named[]; tracks: Named[] })[];
}

/** What a new key gives in one environment. */
export interface KeyEnvironment {
  competition_id: number;
  groups: { group_id: number }[];
  tracks: { track_id: number }[];
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    registerKeys: ListBody<RegisterKey>;
  }
}

export const loadRegisterKeys = defineLoad({
  entity: 'registerKeys',
  request: (customerId: string) => ({ url: `/${customerId}/registerKeys`, shouldCamelizeKeys: false }),
});
