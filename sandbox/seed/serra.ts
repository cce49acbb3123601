import type { Instance } from '../world/instance';
import { newLearning } from '../world/learning';
import { colorsOf } from './colors';
import { type DemoPerson, populate } from './people';

const ID = 'serra';

/** Ateliê Serra, whose contract ended: it exists, and nobody can sign in. */
export const SERRA_PEOPLE: DemoPerson[] = [
  {
    user_id: 501,
    name: 'Helena Serra',
    login: 'helena',
    gender: 'F',
    profile_adm_id: 1,
    shows: 'inactive instance',
  },
];

export const createSerra = (now: Date): Instance => ({
  customer_id: ID,
  name: 'Ateliê Serra',
  is_active: false,
  hosts: [],
  logo: { logo_id: 3, name: '', profile_logo: '', background_login: '', favicon_instance: '' },
  colors: colorsOf('3f6b4f 51805f 6b9878 97b9a1 c3d8ca e5efe8 f2f7f4 fbfdfc 1f3a2a'),
  custom_js_text: '',
  settings: [],
  system_settings: [],
  platforms: [],
  privacy_policy: null,
  token_information: {
    token: 'serra-customer-token',
    customer_category_id: 'basic',
    registration_date: '2022-01-10T12:00:00.000Z',
    ranking_view_type_id: 'real_time',
    update_ranking_internal_in_minutes: 0,
    without_group_and_track: false,
  },
  client_application: { client_application_id: 'orvane', secret: 'serra-client-secret' },
  labels: {},
  groups: [],
  attribute_groups: [],
  email_domains: [],
  activation_tokens: [],
  ...populate(ID, SERRA_PEOPLE, now),
  authenticator_requests: [],
  environments: [],
  ...newLearning(),
  certificates: [],
  issued_certificates: [],
  download_logs: [],
  training_jobs: [],
});
