/*
 * Assembles a complete instance from a few given fields and defaults for the rest. `own` is spread
 * last, so it wins over any default, but only at the top level: a given `token_information`
 * replaces the whole object. People and accounts come from `populate`, where the empty `thumb` set
 * here takes the place of the generated picture path unless a person brings their own.
 */
import { REPORTS } from '../reports/reports';
import type { Instance } from '../world/instance';
import { newLearning } from '../world/learning';
import { standardItems } from '../world/storeItems';
import { adminProfiles } from './adminProfiles';
import { demoCertificates } from './certificates';
import { colorsOf } from './colors';
import { type DemoPerson, populate } from './people';

/**
 * Narrows `Partial<Instance>` by making the two fields without a default mandatory.
 */
interface SmallCompany extends Partial<Instance> {
  /**
   * Also goes into the customer token, the client secret and the people's e-mail addresses.
   */
  customer_id: string;
  /**
   * Has no fallback below.
   */
  name: string;
}

/** A company without content, for demonstrations of the sign-in. */
export const smallCompany = (own: SmallCompany, people: DemoPerson[], now: Date): Instance => ({
  is_active: true,
  hosts: [],
  logo: { logo_id: 3, name: '', profile_logo: '', background_login: '', favicon_instance: '' },
  colors: colorsOf('3f6b4f 51805f 6b9878 97b9a1 c3d8ca e5efe8 f2f7f4 fbfdfc 1f3a2a'),
  settings: [],
  system_settings: [],
  platforms: [],
  privacy_policy: null,
  token_information: {
    token: `${own.customer_id}-customer-token`,
    customer_category_id: 'basic',
    registration_date: '2022-01-10T12:00:00.000Z',
    ranking_view_type_id: 'real_time',
    update_ranking_internal_in_minutes: 0,
    without_group_and_track: false,
  },
  client_application: { client_application_id: 'orvane', secret: `${own.customer_id}-client-secret` },
  labels: {},
  groups: [],
  admin_profiles: adminProfiles(),
  reports: REPORTS,
  register_keys: [],
  target_audiences: [],
  attribute_groups: [],
  allow_list: [],
  email_domains: [],
  activation_tokens: [],
  ...populate(
    own.customer_id,
    // No pictures exist for the people of these companies.
    people.map((person) => ({ thumb: '', ...person })),
    now,
  ),
  authenticator_requests: [],
  environments: [],
  ...newLearning(),
  certificates: demoCertificates(1),
  issued_certificates: [],
  categories: [],
  download_logs: [],
  partner_members: [],
  purchases_of_deleted_people: [],
  store_items: standardItems(),
  ...own,
});
