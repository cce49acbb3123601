/*
 * Draws the choice of access type together with the controls that depend on it. The type, the
 * groups and the checkbox are three separate form fields, while only the open state of the picker
 * is local. The type decides what is visible: 'any_group' hides the checkbox, and
 * 'specific_groups' adds the button that opens the picker. A change of type leaves the other two
 * fields alone, so groups chosen earlier are still there on return.
 */
import { useState } from 'react';
import { useController } from 'react-hook-form';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { RadioGroup } from '~/shell/ui/inputs/RadioGroup';
import { selectGroups } from '../people/groups';
import './AdminProfileFormGroupAccess.css';
import { cellProps } from '../kit/form/formCells';
import { AdminProfileGroupPicker } from './AdminProfileGroupPicker';
import type { AdminProfile } from './adminProfiles';

/** Chooses the groups of people to which a profile's permissions apply. */
export function AdminProfileFormGroupAccess() {
  const t = useTranslate();
  const allGroups = useAppSelector(selectGroups);
  // The picker is mounted only while this is true, so each opening starts from the groups that the
  // form holds then.
  const [isPicking, setIsPicking] = useState(false);
  const access = useController<AdminProfile, 'profile_group_access_type_id'>({
    name: 'profile_group_access_type_id',
  }).field;
  const groups = useController<AdminProfile, 'groups'>({ name: 'groups' }).field;
  const withoutGroup = useController<AdminProfile, 'allow_viewing_entities_without_group'>({
    name: 'allow_viewing_entities_without_group',
  }).field;
  // The fallback only affects what is shown. An empty value stays empty in the form until someone
  // picks an option.
  const type = access.value || 'group_structure_top_down';
  // This needs a list, which the editor ensures by replacing missing groups with an empty one. A
  // count of 0 selects the text for no groups.
  const count = groups.value.length;

  return (
    <div {...cellProps(50)}>
      <div className="AdminProfileFormGroupAccess">
        <RadioGroup
          name={access.name}
          label={t('vyx.admin.profileForm.ApplyTo')}
          value={type}
          onChange={({ target }) => access.onChange(target.value)}
          options={[
            { value: 'any_group', label: t('vyx.admin.profileForm.anyGroup') },
            {
              value: 'group_structure_top_down',
              label: t('vyx.admin.profileForm.onlyMyGroups'),
              help: t('vyx.admin.profileForm.onlyMyGroupsHelp'),
            },
            { value: 'specific_groups', label: t('vyx.admin.profileForm.specificGroups') },
          ]}
        />
        {type === 'specific_groups' && (
          <Button size="small" look="outlined" icon="users" clickHandler={() => setIsPicking(true)}>
            {count
              ? `${count} ${t('vyx.admin.profileForm.selectedGroups')}`
              : t('vyx.admin.profileForm.noneSelected')}
          </Button>
        )}
        {type !== 'any_group' && (
          <Checkbox
            name={withoutGroup.name}
            label={t('vyx.admin.profileForm.WithoutGroup')}
            checked={withoutGroup.value}
            onChange={({ target }) => withoutGroup.onChange(target.checked)}
          />
        )}
        {isPicking && (
          <AdminProfileGroupPicker
            allGroups={allGroups}
            selectedGroups={groups.value}
            onConfirm={(chosen) => {
              // The chosen groups replace the whole list in the form. Clicking outside skips this
              // step, so the earlier groups remain.
              groups.onChange(chosen);
              setIsPicking(false);
            }}
            onClickOutside={() => setIsPicking(false)}
          />
        )}
      </div>
    </div>
  );
}
