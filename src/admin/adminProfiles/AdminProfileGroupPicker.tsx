import { xor } from 'es-toolkit';
import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Treeview } from '~/shell/ui/tree/Treeview';
import { WorkDialog } from '../kit/host/WorkDialog';
import type { GroupRecord } from '../people/groups';
import type { AdminProfile } from './adminProfiles';

interface AdminProfileGroupPickerProps {
  allGroups: GroupRecord[];
  selectedGroups: AdminProfile['groups'];
  onConfirm: (groups: AdminProfile['groups']) => void;
  onClickOutside: () => void;
}

/**
 * A dialog to choose the groups of people that a profile covers. Ticking a group ticks all groups below it.
 */
export function AdminProfileGroupPicker(props: AdminProfileGroupPickerProps) {
  const { allGroups, selectedGroups, onConfirm, onClickOutside } = props;
  const t = useTranslate();
  const [start] = useState(() => selectedGroups.map(({ group_id }) => String(group_id)));
  // The ticked ids include groups that this administrator can't see, which must stay chosen.
  const [ticked, setTicked] = useState(start);
  return (
    <WorkDialog
      title={t('vyx.admin.profileForm.group')}
      medium
      hasChanges={xor(start, ticked).length > 0}
      onClose={onClickOutside}
      onConfirm={() => onConfirm(ticked.map((id) => ({ group_id: Number(id) })))}
    >
      <Treeview
        testId="AdminProfileGroupPicker"
        title={t('vyx.admin.profileForm.group')}
        data={allGroups}
        keyField="group_id"
        parentKeyField="parent_group_id"
        labelField="name"
        hideIdColumn
        enableSearch
        showInactiveGroupsOnRed
        tickedIds={ticked}
        propagateCheckToChildren
        checkAction={(_event, _node, ids) => setTicked(ids)}
      />
    </WorkDialog>
  );
}
