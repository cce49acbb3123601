/*
 * Describes the editor of one person to recordEditor: what to load, how the stored record becomes
 * form values, which elements stand on which tab, and how a save runs. Records reach the store
 * through loadUser and the lists from userLoads, and readUser or startUser turns them into the
 * values of the form. The save steps come from userSave, which is spread into the same
 * description.
 */
import { useStore } from 'react-redux';
import { selectResult } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import { loadUser } from '~/core/user/user';
import { recordEditor } from '../../kit/editors/recordEditor';
import { selectMayChange } from '../managedPeople';
import { ProfileFields } from '../trackProfiles/ProfileFields';
import { additionalFields } from './additionalFields';
import { HistoryTab } from './HistoryTab';
import { advancedFields, basicFields } from './userFields';
import { needsOfUser, partsOfUser } from './userLoads';
import { areTracksMissing, hasPlaces, userSave } from './userSave';
import { chosenTogether, readUser, startUser } from './userValues';

function OwnProfile() {
  const store = useStore<StoreState>();
  // Accepts groups whose tracks are not loaded yet, because the save checks the groups again.
  const isEnough = (groupIds: number[]) => {
    // Reads the store at the moment of the check. useStore doesn't subscribe, so a state taken
    // during rendering could lack tracks that arrived later.
    const state = store.getState();
    return areTracksMissing(state) || hasPlaces(groupIds, state);
  };
  return <ProfileFields showUserProfileTrackHelper isEnough={isEnough} />;
}

export default recordEditor({
  form: 'editorUserForm',
  entity: 'user__inEditor',
  load: (customerId, id) => loadUser(customerId, id, true),
  param: 'userId',
  parts: partsOfUser,
  needs: needsOfUser,
  // The result is the message key that explains the lock, and undefined leaves the record open for
  // changes.
  lockOf: ({ user_id: userId, profile_adm_id: profileAdmId }, state) =>
    selectMayChange(state)({ userId, profileAdmId }) ? undefined : 'vyx.admin.UserForm.AdministratorLocked',
  read: readUser,
  start: startUser,
  together: chosenTogether,
  elements: (state) => [
    ...basicFields(state),
    ...advancedFields,
    {
      tab: 'profile',
      component: OwnProfile,
      checks: 'group_ids',
      checksUnseen: true,
      names: {
        group_ids: 'vyx.admin.UserFormProfileGroups.Groups',
        track_profiles: 'vyx.admin.UserFormProfileTracks.Profiles',
      },
    },
    {
      tab: 'history',
      component: HistoryTab,
      // A new person has no stored record, so there is no history to show.
      isOffered: () => Boolean(selectResult(state, 'user__inEditor')),
    },
    additionalFields,
  ],
  tabs: {
    basic: { label: 'vyx.admin.UserForm.TabBasic' },
    advanced: { label: 'vyx.admin.UserForm.TabAdvanced' },
    profile: { label: 'vyx.admin.UserForm.TabProfile' },
    history: { label: 'vyx.admin.UserForm.TabUserhistory' },
    additional: { label: 'vyx.admin.UserForm.TabAdditional' },
  },
  tabEvent: 'Edição Usuário',
  ...userSave,
});
