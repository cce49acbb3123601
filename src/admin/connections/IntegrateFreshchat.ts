/*
 * Defines the editor for the support chat, which is a single entry in the company's list of
 * settings. `read` picks that entry out of the loaded list, and `store` sends only that entry
 * back, so the other settings stay untouched.
 */
import { useWatch } from 'react-hook-form';
import { selectEntity, selectResults } from '~/core/store/entities';
import { loadEditedSettings } from '../settings/editedSettings';
import { saveSettings } from '../settings/saveSettings';
import { connectionEditor } from './connectionEditor';

const SETTING = 'support_chat_token_riridoVid';

/**
 * Watches the switch, so the token's input is enabled or disabled as soon as the switch changes.
 */
const useTokenProps = () => ({ disabled: !useWatch<{ enabled: boolean }>({ name: 'enabled' }) });

/** The connection to the company's own support chat. */
export default connectionEditor({
  command: 'integrate/freshchat/all',
  form: 'editorIntegrateFreshchat',
  block: 'IntegrateFreshchat',
  about: {
    icon: 'comments',
    text: 'vyx.admin.IntegrateFreshchat.AllowFreshChatText',
    iconClass: 'IntegrateFreshchat__CardButtonGroup',
    textClass: 'IntegrateFreshchat__main',
  },
  entity: 'instanceSettings__inEditor',
  load: loadEditedSettings,
  find: (state) => selectEntity(state, 'instanceSettings__inEditor'),
  path: 'infos/settings',
  read(_, state) {
    const settings = selectResults(state, 'instanceSettings__inEditor');
    // A company that has never set up the chat has no such entry; the form then starts switched
    // off with an empty token.
    const stored = settings.find(({ settingId }) => settingId === SETTING);
    return { enabled: stored?.enabled ?? false, value: stored?.value ?? '' };
  },
  start: {},
  // If two administrators change the switch and the token at the same time, keep both values from one person:
  // the chat does not work without its token.
  together: [['enabled', 'value']],
  elements: [
    {
      type: 'ToggleSwitch',
      name: 'enabled',
      label: 'vyx.admin.IntegrateFreshchatWrapped.EnableFreshchatIntegration',
      size: 'sm',
    },
    {
      type: 'InputText',
      name: 'value',
      label: 'vyx.admin.IntegrateFreshchatWrapped.FreshchatIntegrationToken',
      customClass: 'IntegrateFreshchatWrapped__InputText',
      useProps: useTokenProps,
    },
  ],
  // The chat can't be stored as enabled without a token: switched on with a value of two spaces,
  // it is saved with `enabled: false`. The trimming serves only this test, and the value is sent
  // as typed.
  store: (_, { enabled, value }) =>
    saveSettings([{ setting_id: SETTING, enabled: enabled && value.trim() !== '', value }]),
});
