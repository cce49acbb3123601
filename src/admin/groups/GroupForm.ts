/*
 * Describes the editor of one group as data for `recordEditor`: what to load, the starting values,
 * the tabs and fields, and the conversions on the way in and out. A missing parent is 0 in the
 * form but `null` when sent, so `read` and `send` convert between the two. The options for the
 * parent come from `useParents`, which follows both the store and the current values of the form.
 */
import { useMemo } from 'react';
import { useWatch } from 'react-hook-form';
import { selectResults } from '~/core/store/entities';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { getGroupDescendants } from '~/shell/ui/tree/groupTree';
import { recordEditor } from '../kit/editors/recordEditor';
import { defineRecordLoad } from '../kit/editors/useRecordLoads';
import { type GroupRecord, loadGroups, selectGroups } from '../people/groups';
import { GroupUsers } from './GroupUsers';

/**
 * Merges the type of a loaded group into the shared `EntityBodies` interface.
 */
declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    group: ResultBody<GroupRecord>;
  }
}

/** Value of the option "no parent group". */
const NONE = 0;

/**
 * Whether the administrator may only edit groups inside other groups, so that new groups need a parent.
 * `selectGroups` can't tell, because it removes parents that the administrator may not see.
 */
function hasNoTop(state: StoreState) {
  const groups = selectResults(state, 'groups');
  // `every` is true for an empty list, so without the check of the length an administrator with no
  // groups would seem to need a parent.
  return groups.length > 0 && groups.every(({ parent_group_id }) => parent_group_id);
}

function firstParent(state: StoreState) {
  // Finds the first active group that `selectGroups` shows without a parent. If the only stored
  // group is 12 with the hidden parent 10, `hasNoTop` is true and 12 appears here as a top group,
  // so 12 is returned. If a stored group really has no parent, the result is `NONE`.
  const top = selectGroups(state).find(({ parent_group_id, status }) => status && !parent_group_id);
  return hasNoTop(state) && top ? top.group_id : NONE;
}

/** Options for the parent group: all active groups except the edited one and its descendants. */
function useParents() {
  const groups = useAppSelector(selectGroups);
  const needsParent = useAppSelector(hasNoTop);
  const [id, chosen] = useWatch<GroupRecord, ['group_id', 'parent_group_id']>({
    name: ['group_id', 'parent_group_id'],
  });
  return useMemo(() => {
    // A new group has no id, so nothing is left out. For group 10 with 11 and 12 below it, the set
    // holds 10, 11 and 12, because a group placed below its own descendant would close a loop.
    const left = new Set(id ? [id, ...getGroupDescendants(groups, id)] : []);
    // The chosen parent is offered even if it is inactive, so that the select can still show the
    // current value.
    const offered = groups.filter(
      ({ group_id, status }) => !left.has(group_id) && (status || group_id === chosen),
    );
    const byName = offered.toSorted((one, other) => one.name.localeCompare(other.name));
    const options = byName.map(({ group_id, name }) => ({
      value: group_id,
      label: name,
    }));
    // Without the option for no parent, such an administrator can't pick the top level.
    if (needsParent) return { options };
    return { options: [{ value: NONE, label: 'vyx.admin.GroupForm.ParentGroupInitialValue' }, ...options] };
  }, [groups, needsParent, id, chosen]);
}

export default recordEditor({
  form: 'editorGroupForm',
  block: 'GroupForm',
  entity: 'group',
  load: defineRecordLoad('group', 'groups'),
  param: 'groupId',
  // Inactive groups are loaded too: through them, the edited group can have active descendants, which must
  // not become its parent.
  needs: [{ entity: 'groups', load: (customerId) => loadGroups(customerId, { status: 'all' }) }],
  path: ({ group_id }) => (group_id ? 'groups' : 'groups/new'),
  id: 'group_id',
  findNew: { by: 'name', list: (customerId) => loadGroups(customerId, { status: 'all' }) },
  read: (group): GroupRecord => ({ ...group, parent_group_id: group.parent_group_id ?? NONE }),
  // A parent passed to the editor wins: `parentGroupId` "12" starts the form at 12. A missing or
  // unreadable value becomes `NaN`, which is falsy, so `firstParent` decides.
  start: ({ parentGroupId }, state) => ({
    parent_group_id: Number(parentGroupId) || firstParent(state),
    status: true,
    color: '000000',
    color2: 'FFFFFF',
    allow_access_only_for_managers: false,
  }),
  tabs: {
    basic: { label: 'vyx.admin.Tabs.TabBasic' },
    advanced: { label: 'vyx.admin.Tabs.TabAdvanced' },
    users: { label: 'vyx.admin.editorNavBar.users' },
  },
  useTabs: (form) => {
    // The tab needs a group that has an id, as its list is loaded by group. A count of 0 is passed
    // on as `undefined`.
    const users = useAppSelector((state) => selectResults(state, 'groupUsers').length);
    return { users: { visible: Boolean(form.getValues('group_id')), count: users || undefined } };
  },
  elements: [
    {
      tab: 'basic',
      type: 'InputText',
      name: 'name',
      label: 'vyx.admin.GroupForm.Name',
      placeholder: 'vyx.admin.GroupForm.PlaceholderName',
      required: true,
      maxLength: 50,
    },
    {
      tab: 'basic',
      type: 'Select',
      name: 'parent_group_id',
      label: 'vyx.admin.GroupForm.ParentGroup',
      options: [],
      useProps: useParents,
      gridSize: 50,
    },
    {
      tab: 'basic',
      type: 'InputText',
      name: 'description',
      label: 'vyx.admin.GroupForm.Description',
      placeholder: 'vyx.admin.GroupForm.PlaceholderDescription',
      maxLength: 200,
      gridSize: 50,
    },
    {
      tab: 'advanced',
      type: 'InputText',
      name: 'external_code',
      label: 'vyx.admin.GroupForm.ExternalCode',
      gridSize: 50,
    },
    { tab: 'basic', type: 'Checkbox', name: 'status', label: 'vyx.admin.GroupForm.Status' },
    { tab: 'advanced', type: 'InputColor', name: 'color', label: 'vyx.admin.GroupForm.Color', gridSize: 25 },
    {
      tab: 'advanced',
      type: 'InputColor',
      name: 'color2',
      label: 'vyx.admin.GroupForm.Color2',
      gridSize: 25,
    },
    {
      tab: 'advanced',
      type: 'Checkbox',
      name: 'allow_access_only_for_managers',
      label: 'vyx.admin.GroupForm.AllowAccessOnForManager',
    },
    { tab: 'users', component: GroupUsers },
  ],
  // An empty external code is replaced by one made from the current time in milliseconds, such as
  // `group_1700000000000`. Both fields need `||` instead of `??`, because empty text and 0 must be
  // replaced too.
  send: (group) => ({
    ...group,
    external_code: group.external_code || `group_${Date.now()}`,
    parent_group_id: group.parent_group_id || null,
  }),
});
