/*
 * Loads a customer's privacy policy into the store and hands it to screens, with an empty record
 * in place of a missing one.
 */
import { defineLoad } from '../requests/defineLoad';
import { selectResult } from '../store/entities';
import type { StoreState } from '../store/store';

export interface PrivacyPolicy {
  privacy_policy_id: number;
  /** HTML */
  banner_text: string;
  /** HTML */
  policy_text: string;
  /** whether the company shows the policy */
  status: boolean;
  /** how many hours an acceptance is valid */
  time_to_show_banner: number;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    privacyPolicy: ResultBody<PrivacyPolicy>;
  }
}

export const loadPrivacyPolicies = defineLoad({
  entity: 'privacyPolicy',
  request: (customerId: string | number) => ({
    url: `/${encodeURIComponent(customerId)}/privacyPolicy`,
    shouldCamelizeKeys: false,
    isPersistent: true,
  }),
});

/**
 * One shared object, so the selector returns the same reference while there is no policy. A new
 * object for each call would look like a change to subscribers.
 */
const NO_POLICY: Partial<PrivacyPolicy> = {};

export const selectPrivacyPolicy = (state: StoreState): Partial<PrivacyPolicy> =>
  selectResult(state, 'privacyPolicy') ?? NO_POLICY;
