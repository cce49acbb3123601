/*
 * Configures the editor that creates a registration key from chosen groups and track profiles. The
 * offered groups and tracks are loaded first; the choice is then checked by keyFault and sent as a
 * list of environments, both worked out with the help of the store's state.
 */
import { recordEditor } from '../kit/editors/recordEditor';
import { loadGroups, loadOfferedTracks } from '../people/groups';
import { ProfileFields, type ProfileValues } from '../people/trackProfiles/ProfileFields';
import { environmentsOf, KEY_NAMES, keyFault, loadKeyTracks } from './keyProfile';
import { loadRegisterKeys } from './registerKeys';

interface NewKey extends ProfileValues {
  register_key_id?: string;
}

const Choice = () => (
  <div className="RegisterKeyAdd__main">
    <ProfileFields isPartOnly />
  </div>
);

/** Creates a key. Its groups and tracks cannot be changed later. */
export default recordEditor({
  form: 'editorRegisterKeyForm',
  entity: 'registerKeys',
  param: 'id',
  path: 'registerKeys/',
  id: 'register_key_id',
  findNew: { list: (customerId) => loadRegisterKeys(customerId) },
  needs: [
    { entity: 'groups', load: (customerId) => loadGroups(customerId, { status: true }) },
    { entity: 'groupTracks', load: (customerId) => loadOfferedTracks(customerId, []) },
  ],
  // Ignores the stored record and returns the same empty choice as the start, so an existing key's
  // groups and tracks never appear as editable.
  read: (): NewKey => ({ group_ids: [], track_profiles: [] }),
  start: { group_ids: [], track_profiles: [] },
  elements: [{ component: Choice, names: KEY_NAMES }],
  prepare: (values, { customerId }) => loadKeyTracks(values, customerId),
  check: (values, { state }) => keyFault(values, state),
  send: (values: NewKey, { state }) => ({ competitions: environmentsOf(values, state) }),
  opens: 'RegisterKey/all',
});
