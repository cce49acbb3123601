/*
 * Assembles the complete starting data of one company from the constants and builders of its
 * neighbours, with the caller's clock as the one input. The same now reaches people, environments
 * and learning data, and the issued certificate is dated 90 days before it. Each call returns a
 * new object, but groups, reports and attribute groups are shared module constants, so changing
 * one in place would show in other instances from this function too. The certificate finds its
 * activity by title with a non-null assertion, so renaming that activity in the content makes
 * createVeloz throw.
 */
import { subDays } from 'date-fns';
import { REPORTS } from '../../reports/reports';
import type { Instance } from '../../world/instance';
import { settingsOf } from '../../world/settings';
import { standardItems } from '../../world/storeItems';
import { adminProfiles } from '../adminProfiles';
import { demoCertificates } from '../certificates';
import { colorsOf } from '../colors';
import { demoEnvironment } from '../environments';
import { populate } from '../people';
import { VELOZ_PRODUCTS, VELOZ_SHELVES } from '../shops';
import { VELOZ_ACTIVITIES } from './content';
import { VELOZ_ENVIRONMENTS } from './environments';
import { VELOZ_FIELDS, valuesOf } from './fields';
import { VELOZ_GROUPS } from './groups';
import { velozLearning } from './learning';
import { VELOZ_PEOPLE } from './people';
import { VELOZ_STAFF } from './staff';

/**
 * Identifies the company and also names its folder in the avatar paths, so the two change
 * together. When people are merged below, the photo path is a default placed before the person's
 * own fields: login 'rafael' gets '{origin}/files/veloz/avatares/rafael.jpg', while a person who
 * brings a thumb, even an empty one, keeps it. Attributes come from valuesOf unless the account
 * brings its own, and someone without an account still gets them, since spreading undefined adds
 * nothing. Environments follow the same pattern: order is the place counted from one unless the
 * environment sets its own.
 */
const ID = 'veloz';

/**
 * Veloz Logística, a transport company. Uses the new environment screen, a company directory and
 * authenticator apps.
 */
export const createVeloz = (now: Date): Instance => ({
  customer_id: ID,
  name: 'Veloz Logística',
  is_active: true,
  hosts: ['veloz.test', 'veloz.test:*'],
  logo: {
    logo_id: 2,
    name: 'logo.svg',
    profile_logo: 'logo-claro.svg',
    background_login: 'fundo-login.svg',
    favicon_instance: 'favicon.svg',
  },
  colors: colorsOf('1d4ed8 3563df 5a82ea 8eaaf2 bccdf8 e1e9fd f0f4fe fafcff 142c6e'),
  settings: settingsOf({
    support_chat_token: 'veloz-administradores',
    support_chat_token_riridoVid: 'veloz-todos',
    enable_gesture_language: true,
    url_title: 'Veloz Academy',
    custom_footer_show: '<p>Veloz Logística · no ar 24 horas, em 27 estados</p>',
    enable_new_version_of_administrative_area: true,
    enable_new_environment_screen: true,
    enable_new_settings_screen: true,
    enable_plugin_tab: true,
    enable_expanded_view: true,
    enable_water_mark: true,
    enable_search_bar: true,
    enable_my_profile_view: true,
    enable_my_profile_v2: true,
    enable_tab_track_view: true,
    enable_tab_competition_view: true,
    enable_tab_user_history: true,
    enable_flag_to_show_ranking_on_my_profile: true,
    enable_ranking_view: true,
    enable_general_ranking: true,
    enable_points_view: true,
    enable_coins_view: true,
    enable_achievements_view: true,
    enable_profile_update: true,
    enable_forgot_my_password_button_on_login_page: true,
    enable_display_password_button_on_login_page: true,
    enable_button_change_customer_on_login_page: true,
    enable_two_factor_authentication: 'TOTP Google Authenticator',
    enable_two_factor_authentication_admins: 'camila@veloz.example',
    enable_skills: true,
    enable_certificate_activity: true,
    enable_direct_channel: '{origin}/files/veloz/paginas/canal.html',
    enable_blog_preview: true,
    avatar_type: 'foto',
    treatment_for_inative_users: true,
    system_force_user_confirm_email_address: true,
  }),
  system_settings: settingsOf({
    system_new_version_of_platform: true,
  }),
  platforms: [{ integration_type_id: 'autenticacao', platform_id: 'active_directory' }],
  privacy_policy: null,
  token_information: {
    token: 'veloz-customer-token',
    customer_category_id: 'premium',
    registration_date: '2023-08-21T12:00:00.000Z',
    ranking_view_type_id: 'cache',
    update_ranking_internal_in_minutes: 5,
    without_group_and_track: false,
  },
  client_application: { client_application_id: 'orvane', secret: 'veloz-client-secret' },
  labels: {
    'pt-BR': {
      'vyx.all.ok': 'Bora!',
      'vyx.ui.customButton1': 'Condição das estradas',
      'vyx.ui.customButton2': 'Canal da Veloz',
    },
    'en-US': { 'vyx.ui.customButton1': 'Road conditions', 'vyx.ui.customButton2': 'Veloz channel' },
    'es-ES': { 'vyx.ui.customButton1': 'Estado de las carreteras', 'vyx.ui.customButton2': 'Canal de Veloz' },
  },
  groups: VELOZ_GROUPS,
  admin_profiles: adminProfiles(),
  reports: REPORTS,
  register_keys: [],
  target_audiences: [],
  attribute_groups: VELOZ_FIELDS,
  allow_list: [],
  email_domains: ['veloz.example'],
  activation_tokens: [],
  ...populate(
    ID,
    [...VELOZ_PEOPLE, ...VELOZ_STAFF].map((person) => ({
      // This company's people have photos. Other companies use drawings.
      thumb: `{origin}/files/${ID}/avatares/${person.login}.jpg`,
      ...person,
      account: { attributes: valuesOf(person.user_id), ...person.account },
    })),
    now,
  ),
  authenticator_requests: [
    { authorized_user_totp_id: 1, user_id: 308, registration_date: now.toISOString(), approved: true },
    { authorized_user_totp_id: 2, user_id: 305, registration_date: now.toISOString(), approved: null },
    { authorized_user_totp_id: 3, user_id: 303, registration_date: now.toISOString(), approved: null },
  ],
  environments: VELOZ_ENVIRONMENTS.map((environment, place) =>
    demoEnvironment({ order: place + 1, shelves: VELOZ_SHELVES, ...environment }, VELOZ_ACTIVITIES, now),
  ),
  ...velozLearning(now),
  certificates: demoCertificates(2),
  issued_certificates: [
    {
      user_id: 309,
      round_id: 4010208,
      activity_id: VELOZ_ACTIVITIES.find(({ title }) => title === 'Certificado da estrada')!.activity_id,
      issued_at: subDays(now, 90).toISOString(),
    },
  ],
  categories: [],
  download_logs: [],
  partner_members: [],
  purchases_of_deleted_people: [],
  store_items: [...standardItems(), ...VELOZ_PRODUCTS],
});
