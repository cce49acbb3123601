/*
 * Shows a checkbox for each administrator profile in the store and keeps the ids of the ticked
 * ones in the form field admin_profile_ids. It needs a surrounding react-hook-form provider,
 * because useController gets no control here.
 */
import { xor } from 'es-toolkit';
import { useController } from 'react-hook-form';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Help } from '~/shell/ui/dialogs/Help';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import './UserFormProfileAdmin.css';
import { isOwnRecord } from '../managedPeople';
import type { UserValues } from './userValues';

/** Chooses the profiles that decide what an administrator may do. */
export function UserFormProfileAdmin() {
  const t = useTranslate();
  const profiles = useAppSelector((state) => selectResults(state, 'userProfilesAdmin'));
  const isOwn = useAppSelector(isOwnRecord);
  const held = useAppSelector((state) => selectResults(state, 'userProfileAdmin'));
  // Compares with the stored profiles, not with the ticked ones. If administrators hold profile 3
  // and open their own record, 3 is locked, while 5 can be ticked and unticked again.
  const isKept = (id: number) => isOwn && held.some(({ profile_id }) => profile_id === id);
  // xor adds or removes the clicked id, and the sort keeps ids ascending: ticking 2 beside [1, 3]
  // gives [1, 2, 3]. Order matters because userSave compares the arrays with isEqual.
  const { field } = useController<UserValues, 'admin_profile_ids'>({ name: 'admin_profile_ids' });
  return (
    <fieldset className="UserFormProfileAdmin FormEngine__Field">
      <legend>
        {t('vyx.admin.UserFormProfileAdmin.AdmProfile')}
        <Help>{t('vyx.admin.UserFormProfileAdmin.AdmProfileHelp')}</Help>
      </legend>
      {profiles.map(({ profile_id, name }) => (
        <Checkbox
          key={profile_id}
          id={String(profile_id)}
          label={name}
          checked={field.value.includes(profile_id)}
          disabled={isKept(profile_id)}
          help={isKept(profile_id) && t('vyx.admin.UserForm.OwnAccess')}
          onChange={() => field.onChange(xor(field.value, [profile_id]).sort((one, other) => one - other))}
        />
      ))}
    </fieldset>
  );
}
