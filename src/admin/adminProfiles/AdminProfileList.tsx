/*
 * Describes the list of administrator profiles for the shared list screen and adds a deletion step
 * of its own. Only profiles that can be edited become rows. The trash icon doesn't delete anything
 * yet: it stores the row, which opens a warning dialog, and that dialog sends the request and then
 * has the list loaded again.
 */
import { createSelector } from '@reduxjs/toolkit';
import { useState } from 'react';
import { selectResults } from '~/core/store/entities';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import { type RecordList, useRecordList } from '../kit/list/recordList';
import { type AdminProfile, loadAdminProfiles } from './adminProfiles';
import { DeleteAdministratorWarning } from './DeleteAdministratorWarning';

/**
 * The deletePermanently field exists for the icon column of that name and holds no data of the
 * profile.
 */
const readRow = ({ profile_id, name }: AdminProfile) => ({ profile_id, name, deletePermanently: '' });
type Row = ReturnType<typeof readRow>;

/**
 * The selector is made once, outside the component, so the filtered array stays the same until the
 * profiles in the store change.
 */
const LIST: RecordList<'userProfilesAdmin', Row> = {
  label: 'vyx.admin.profileForm.adminProfile',
  plural: 'vyx.admin.editorNavBar.PermissionEmbbeded',
  command: 'adminProfile/all',
  testId: 'AdminProfileList',
  entity: 'userProfilesAdmin',
  load: loadAdminProfiles,
  select: createSelector([(state) => selectResults(state, 'userProfilesAdmin')], (profiles) =>
    profiles.filter(({ can_be_edited }) => can_be_edited),
  ),
  read: readRow,
  id: 'profile_id',
  name: 'name',
  columns: {
    profile_id: { label: '#' },
    name: { label: 'vyx.admin.profileForm.name' },
    deletePermanently: { iconType: 'trash-alt', tooltipOn: 'vyx.admin.profileForm.DeletePermanently' },
  },
  add: { command: 'adminProfile/add' },
  edit: { command: 'adminProfile/edit', params: { profileAdminId: 'profile_id' } },
  // Reload the signed-in administrator's permissions, which may have come from the deleted profile.
  reload: ['userPermissions'],
};

/** The list of profiles: named sets of permissions for administrators. */
export default function AdminProfileList() {
  const list = useRecordList(LIST);
  // The row itself is kept, since the dialog needs both its id and its name.
  const [doomed, setDoomed] = useState<Row>();
  return (
    <>
      <EditorDefaultList<Row> {...list} deletePermanentlyAction={(_, profile) => setDoomed(profile)} />
      {doomed && (
        <DeleteAdministratorWarning
          profile={doomed}
          onClose={() => setDoomed(undefined)}
          onDeleted={list.loadAgain}
        />
      )}
    </>
  );
}
