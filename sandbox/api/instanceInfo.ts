import { pick } from 'es-toolkit';
import { instanceSettingsDescriptors } from '../../src/data/instanceSettings';
import { CONFIDENTIAL_SETTINGS, STAFF_SETTINGS } from '../../src/data/settingIds';
import type { Call, Family, VisitorCall } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { findByHost, type Instance, sameInstance } from '../world/instance';
import type { Right } from '../world/permissions';
import { hasRight } from '../world/rights';
import { placeOfSetting } from '../world/settingPlaces';
import { changeSetting, findSetting, type Setting, type SettingChange, sameId } from '../world/settings';
import { meetingPlatforms } from './meetingAccounts';

/** Address of a file in the company's `custom` folder. */
const customFile = ({ customer_id }: Instance, name: string) =>
  name && `{origin}/files/${customer_id}/custom/${name}`;

/** Content of a text file in the company's `custom` folder; empty if there is no such file. */
const customText = ({ instance, files }: VisitorCall, name: string) =>
  new TextDecoder().decode(files.read(`${instance.customer_id}/custom/${name}`)?.bytes);

/** Only administrators get the customer token, because people can sign in as anybody with it. */
function tokenInformation({ instance, person }: VisitorCall) {
  const { token, ...rest } = instance.token_information;
  return { result: person?.profile_adm_id === 1 ? { token, ...rest } : rest };
}

/**
 * Administrators get all settings, even those without a value, with their order in the settings form. Other
 * people only get public settings that have a value.
 */
function settingsFor({ instance, person }: VisitorCall): Setting[] {
  const isTold = ({ setting_id }: Setting) =>
    !(CONFIDENTIAL_SETTINGS as string[]).includes(setting_id) ||
    (person?.profile_adm_id === 1 &&
      (setting_id !== 'default_password' || hasRight(instance, person, 'instance/edit')));
  if (person?.profile_adm_id !== 1) return instance.settings.filter(isTold);
  const unset = Object.keys(instanceSettingsDescriptors).filter(
    // A missing `enable_orvane_store` means that stores are on, so don't add it as switched off.
    (id) => id !== 'enable_orvane_store' && !findSetting(instance.settings, id),
  );
  return [...instance.settings, ...unset.map((setting_id) => ({ setting_id, enabled: false, value: '' }))]
    .filter(isTold)
    .map((setting) => ({ ...setting, ...placeOfSetting(setting.setting_id) }));
}

/**
 * Screens that can change a setting. Only the platform's staff may change those that the company's settings
 * form doesn't show.
 */
function screensOf(settingId: string): Right[] {
  const isOurs = STAFF_SETTINGS.some((one) => sameId(one, settingId));
  const isTheirs = !isOurs || Object.hasOwn(instanceSettingsDescriptors, settingId);
  return [
    ...(isOurs ? (['orvaneAdministrator/all'] as const) : []),
    ...(isTheirs ? (['instance/edit'] as const) : []),
    ...(settingId === 'support_chat_token_riridoVid' ? (['integrate/freshchat/all'] as const) : []),
  ];
}

function changeInstanceSetting({ instance, person, param, body }: Call) {
  const id = param('settingId');
  if (!screensOf(id).some((screen) => hasRight(instance, person, screen)))
    throw refuse(403, 'Você não tem permissão para esta ação.');
  changeSetting(instance.settings, id, body<SettingChange>());
}

/** Clients send the names of uploaded pictures, not their addresses. */
function changeLogo({ instance, param, body }: Call) {
  if (String(instance.logo.logo_id) !== param('logoId')) throw nothingFound();
  const { name, profile_logo, background_login, favicon_instance } = body<Instance['logo']>();
  Object.assign(instance.logo, { name, profile_logo, background_login, favicon_instance });
}

/** A company's public data, appearance and settings. */
export const instanceInfo: Family = {
  visitors: {
    'GET /api/hosts': ({ world, query }) => {
      const instance = findByHost(world.instances, query.get('host') ?? '');
      if (!instance) throw nothingFound();
      return { result: { customer_id: instance.customer_id } };
    },

    'GET /api/:id/infos/exists': ({ world, param }) => ({
      result: { exists: world.instances.some(({ customer_id }) => sameInstance(customer_id, param('id'))) },
    }),

    'GET /api/:customerId/infos/platforms': (call) => {
      const { instance, query } = call;
      const kind = query.get('integrationTypeId');
      if (kind === 'meeting') return listOf(meetingPlatforms(call));
      return listOf(
        instance.platforms
          .filter(({ integration_type_id }) => !kind || integration_type_id === kind)
          .filter(({ platform_id }) => platform_id === (query.get('platformId') ?? platform_id)),
      );
    },

    'GET /api/:customerId/infos/settings': (call) => listOf(settingsFor(call)),
    'GET /api/:customerId/infos/settings/system': ({ instance: { settings, system_settings } }) =>
      // Adds the system settings that the company has changed.
      listOf([...system_settings, ...settings.filter(({ setting_id }) => setting_id.startsWith('system_'))]),

    'GET /api/:customerId/infos/logo': ({ instance }) => {
      const { logo_id, ...pictures } = instance.logo;
      const addresses = Object.entries(pictures).map(([use, name]) => [use, customFile(instance, name)]);
      return { result: { logo_id, ...Object.fromEntries(addresses) } };
    },

    'GET /api/:customerId/infos/instanceColors': ({ instance }) => ({ result: { colors: instance.colors } }),
    'GET /api/:customerId/infos/customJs': (call) => ({
      result: { custom_js_text: customText(call, 'customjs-vyx.txt') },
    }),
    'GET /api/:customerId/infos/customCss': (call) => ({
      result: { custom_css_text: customText(call, 'custom-vyx.css') },
    }),
    'GET /api/:customerId/infos/token': tokenInformation,
  },

  editors: {
    'instance/manageColors/edit': {
      'PUT /api/:customerId/infos/instanceColors': ({ instance, body }) => {
        instance.colors = body<Instance['colors']>();
      },
    },
    'integrate/freshchat/all': { 'PUT /api/:customerId/infos/settings/:settingId': changeInstanceSetting },
    'orvaneAdministrator/all': { 'PUT /api/:customerId/infos/settings/:settingId': changeInstanceSetting },
    'instance/edit': {
      'PUT /api/:customerId/infos/settings/:settingId': changeInstanceSetting,
      'PUT /api/:customerId/infos/logo/:logoId': changeLogo,
      'PUT /api/:customerId/infos': ({ instance, body }) => {
        const asked = body<Instance['token_information']>();
        Object.assign(
          instance.token_information,
          pick(asked, ['ranking_view_type_id', 'update_ranking_internal_in_minutes']),
        );
      },
    },
  },
};
