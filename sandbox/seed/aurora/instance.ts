/*
 * Puts the whole demo company together in one object, from settings and colours to people,
 * environments and shop items. createAurora takes one moment and passes it on to the people, the
 * environments and the learning data, so all relative ages count from the same time. People get a
 * favourite coffee before populate turns them into several fields of the instance, which are
 * spread in along with those of auroraLearning. A field written later in the object replaces an
 * earlier one of the same name, so the place of these spreads matters. Lists such as AURORA_GROUPS
 * and REPORTS are put in directly, so two instances share them.
 */
import { REPORTS } from '../../reports/reports';
import type { AttributeValue } from '../../world/attributes';
import type { Instance } from '../../world/instance';
import { settingsOf } from '../../world/settings';
import { standardItems } from '../../world/storeItems';
import { adminProfiles } from '../adminProfiles';
import { demoAttributeGroup } from '../attributes';
import { demoCertificates } from '../certificates';
import { colorsOf } from '../colors';
import { demoEnvironment } from '../environments';
import { populate } from '../people';
import { AURORA_PRODUCTS, AURORA_SHELVES } from '../shops';
import { AURORA_AUDIENCES } from './audiences';
import { AURORA_ACTIVITIES } from './content';
import { AURORA_ENVIRONMENTS } from './environments';
import { auroraLearning } from './learning';
import { AURORA_CATEGORIES } from './materials';
import { AURORA_GROUPS, AURORA_PEOPLE } from './people';
import { AURORA_KEYS, AURORA_PROFILES } from './rights';

/**
 * This id ties the parts together: it is the customer_id of the instance and of the privacy
 * policy, it is passed to the attribute group and to populate, and it ends the address for
 * registering, '{origin}/#/autoRegister/aurora'. The entries of the allow list spell out the same
 * text, so a new id has to be changed there too.
 */
const ID = 'aurora';

/**
 * The policy is HTML, with its line breaks as part of the string, and goes into policy_text as it
 * stands. The short banner_text beside it is a separate plain sentence, so a change in what the
 * policy says may need a change there as well.
 */
const POLICY = `<h1>Política de Privacidade</h1>
<p>A Café Aurora usa seus dados para acompanhar seu aprendizado: o que você estudou, suas respostas e pontos.</p>
<p>Eles ficam guardados enquanto você trabalhar conosco e não são vendidos a ninguém.</p>
<p>Dúvidas? Escreva para privacidade@aurora.example.</p>`;

/** A person's favourite coffee, which is a required field. */
function favouriteOf(userId: number): AttributeValue[] {
  // The rest after dividing by 3 is 0, 1 or 2, so the result is 1031, 1032 or 1033. Person 102
  // gets 1031, 103 gets 1032 and 101 gets 1033. The same person gets the same coffee in every
  // build, with no random choice involved. The field offers four choices, and the last, for people
  // who do not drink coffee yet, is not given out here. Both choices of the question about milk
  // name 1033, so person 101 is an example for whom that question applies. Reordering the coffee
  // choices would change what these numbers mean.
  const attribute_value_id = 1031 + (userId % 3);
  // The attribute_id 103 is the third field of the group, the favourite coffee, and has nothing to
  // do with person 103. The chosen id is stored twice, as a number and as text in value, and the
  // two have to agree: for person 102 they are 1031 and '1031'. The result is a list because it
  // becomes the attributes of the account. In createAurora the person's own account is spread
  // after it, so a person who brings attributes replaces this whole list instead of adding to it.
  return [{ attribute_id: 103, attribute_value_id, value: String(attribute_value_id) }];
}

/** Café Aurora, a coffee roaster with its own shops. Uses the older design of the environment pages. */
export const createAurora = (now: Date): Instance => ({
  customer_id: ID,
  name: 'Café Aurora',
  is_active: true,
  hosts: ['aurora.test', 'aurora.test:*', '127.0.0.1:*'],
  logo: {
    logo_id: 1,
    name: 'logo.svg',
    profile_logo: 'logo-claro.svg',
    background_login: 'fundo-login.svg',
    favicon_instance: 'favicon.svg',
  },
  colors: colorsOf('b04a22 c25d33 d47c52 e5a27f f0c7ae f9e6db fdf3ed fffbf8 54270f'),
  themes: [
    { theme_id: 'mata', name: 'Mata', category: 'meus temas', exclusive: true },
    { theme_id: 'argila', name: 'Argila', category: 'meus temas', exclusive: true },
  ],
  settings: settingsOf({
    url_title: 'Universidade Aurora',
    custom_footer_show: '<p>Café Aurora Torrefação · Poços de Caldas, desde 1974</p>',
    enable_forgot_my_password_button_on_login_page: true,
    enable_display_password_button_on_login_page: true,
    enable_button_change_customer_on_login_page: true,
    enable_auto_register_on_login_page: `{origin}/#/autoRegister/${ID}`,
    enable_profile_update: true,
    enable_strong_password: true,
    default_password: 'BemVindo#2026',
    enable_two_factor_authentication: 'OTP',
    redirect_to_url_after_first_login: '/home/profile',
    enable_progress_in_menu: true,
    enable_my_profile_view: true,
    enable_ranking_view: true,
    enable_general_ranking: true,
    enable_points_view: true,
    enable_coins_view: true,
    enable_achievements_view: true,
    enable_skills_view: true,
    // Settings of the new home page, which administrators can try.
    enable_tab_track_view: true,
    enable_tab_competition_view: true,
    enable_tab_user_history: true,
    enable_flag_to_show_ranking_on_my_profile: true,
    allow_user_delete_their_account: true,
    enable_label_maxScore: true,
    enable_new_version_of_administrative_area: true,
    enable_new_environment_screen: false,
    enable_plugin_tab: true,
    enable_orvane_store: true,
    enable_skills: true,
    enable_water_mark_material_complementary: 'Uso interno: Café Aurora',
    enable_certificate_activity: true,
    enable_acknowledgment_activity: true,
    enable_blog_preview: true,
    maximum_file_size_image: '5',
    maximum_file_size: '50',
    avatar_type: 'ludico',
    to_email_displayname: 'Universidade Aurora',
    to_email_address: 'aprender@aurora.example',
  }),
  system_settings: settingsOf({
    system_new_version_of_platform: true,
    system_base_url: '{origin}/app/',
  }),
  platforms: [{ integration_type_id: 'cursos', platform_id: 'alura' }],
  privacy_policy: {
    privacy_policy_id: 1,
    customer_id: ID,
    banner_text: 'Usamos cookies e seus dados de estudo para acompanhar o seu progresso.',
    policy_text: POLICY,
    status: true,
    time_to_show_banner: 720,
    registration_date: now.toISOString(),
    last_update_date: now.toISOString(),
  },
  token_information: {
    token: 'aurora-customer-token',
    customer_category_id: 'premium',
    registration_date: '2021-03-08T12:00:00.000Z',
    ranking_view_type_id: 'real_time',
    update_ranking_internal_in_minutes: 0,
    without_group_and_track: false,
  },
  client_application: { client_application_id: 'orvane', secret: 'aurora-client-secret' },
  labels: {
    'pt-BR': { 'vyx.ui.customButton1': 'Receita da semana' },
    'en-US': { 'vyx.ui.customButton1': 'Recipe of the week' },
    'es-ES': { 'vyx.ui.customButton1': 'Receta de la semana' },
  },
  groups: AURORA_GROUPS,
  admin_profiles: [...adminProfiles(), ...AURORA_PROFILES],
  reports: REPORTS,
  register_keys: AURORA_KEYS,
  target_audiences: AURORA_AUDIENCES,
  attribute_groups: [
    demoAttributeGroup(
      ID,
      1,
      ['Sobre você', 'About you', 'Sobre ti'],
      [
        { names: ['Celular', 'Mobile phone', 'Celular'], type: 8 },
        { names: ['Na Aurora desde', 'At Aurora since', 'En Aurora desde'], type: 4 },
        {
          names: ['Café preferido', 'Favourite coffee', 'Café preferido'],
          type: 6,
          required: true,
          choices: ['Coado', 'Espresso', 'Com leite', 'Ainda não bebo café'],
        },
        { names: ['Turnos', 'Shifts', 'Turnos'], type: 7, choices: ['Manhã', 'Tarde', 'Noite'] },
        {
          names: ['Unidade', 'Branch', 'Unidad'],
          type: 6,
          isOfGroups: true,
          choices: [
            ['Galpão de torra', 11],
            ['Cafeteria do Centro', 12],
            ['Cafeteria do Mercado', 12],
          ],
        },
        {
          names: ['Qual leite?', 'Which milk?', '¿Qué leche?'],
          type: 6,
          parent: 103,
          choices: [
            ['De vaca', 1033],
            ['De aveia', 1033],
          ],
        },
      ],
    ),
  ],
  allow_list: [
    { allow_list_id: 0, customer_id: 'aurora', allow_list_ip_address: '203.0.113.10' },
    { allow_list_id: 1, customer_id: 'aurora', allow_list_ip_address: '203.0.113.24' },
  ],
  email_domains: ['aurora.example', 'cafeterias.aurora.example'],
  activation_tokens: [{ token: 'confirme-davi', user_id: 103, is_used: false }],
  ...populate(
    ID,
    AURORA_PEOPLE.map((person) => ({
      ...person,
      account: { attributes: favouriteOf(person.user_id), ...person.account },
    })),
    now,
  ),
  authenticator_requests: [],
  environments: AURORA_ENVIRONMENTS.map((environment, place) =>
    demoEnvironment({ order: place + 1, shelves: AURORA_SHELVES, ...environment }, AURORA_ACTIVITIES, now),
  ),
  ...auroraLearning(now),
  certificates: demoCertificates(1),
  issued_certificates: [],
  categories: AURORA_CATEGORIES,
  download_logs: [],
  partner_members: [],
  purchases_of_deleted_people: [],
  store_items: [...standardItems(), ...AURORA_PRODUCTS],
});
