/*
 * Defines the editor for a company's own sign-in page: a switch, the page's address and a note on
 * what the page must do. The address and the note appear only while the switch is on, and the
 * address is required then.
 */
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { connectionEditor } from './connectionEditor';
import type { SignInSettings } from './signIn';

/** Explains what the company's sign-in page must do. */
function Contract() {
  const t = useTranslate();
  return (
    <div className="FormEngine__Field">
      <MessageAlert type="info">{t('vyx.admin.connections.OwnPageContract')}</MessageAlert>
    </div>
  );
}

/** The connection to a company's own sign-in page. */
export default connectionEditor<'ownSignInPage', SignInSettings>({
  command: 'integrate/customLogin/all',
  form: 'editorIntegrateCustomLoginForm',
  block: 'IntegrateCustomLogin',
  about: { icon: 'key', text: 'vyx.admin.connections.OwnPageText' },
  entity: 'ownSignInPage',
  path: 'integrations/customLoginUrl/sso',
  // Gives the switch a definite value: settings without a `status` count as switched off.
  read: (settings) => ({ ...settings, status: settings.status ?? false }),
  start: {},
  elements: [
    { type: 'ToggleSwitch', name: 'status', label: 'vyx.admin.connections.OwnPageOn', size: 'sm' },
    {
      type: 'InputAddress',
      name: 'url',
      label: 'vyx.admin.connections.OwnPageAddress',
      required: 'vyx.admin.connections.AddressMissing',
      prerequisites: [{ field: 'status', value: true }],
    },
    { component: Contract, prerequisites: [{ field: 'status', value: true }] },
  ],
  // Comes after the spread on purpose: `register_key` is sent as null with each save, whatever the
  // loaded settings contain.
  send: (settings) => ({ ...settings, register_key: null }),
});
