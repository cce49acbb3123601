/*
 * Lists the form elements of the basic and advanced tabs, which UserForm joins with the elements
 * of the other tabs. Each entry ties an input to a field of UserValues, and some add conditions
 * that depend on the store or on another field. Option values have to match what readUser and
 * startUser put into the form, or no option would appear chosen.
 */
import { selectInstanceSettingEnabled } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { selectResult } from '~/core/store/entities';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { companyRules } from '~/data/companyRules';
import type { FormElement } from '../../kit/form/elements';
import { isOwnRecord, mayManageAdmins } from '../managedPeople';
import { UserFormProfileAdmin } from './UserFormProfileAdmin';
import type { UserValues } from './userValues';

/**
 * UserForm labels its tabs under these same keys, so a new tab needs an entry there too.
 */
export type UserTab = 'basic' | 'advanced' | 'profile' | 'history' | 'additional';
type UserElement = FormElement<UserValues, UserTab>;

/**
 * Shared by status, profile_adm_id and blocked. As constants outside the hook, KEPT and FREE keep
 * the same identity from one render to the next.
 */
const KEPT = { disabled: true, help: 'vyx.admin.UserForm.OwnAccess' };
const FREE = {};
/** Locks fields with which administrators could remove their own access. */
const useOwnAccess = () => (useAppSelector(isOwnRecord) ? KEPT : FREE);

/**
 * A function, because two fields depend on the state. The e-mail is required if the rules of the
 * customer say so, and optional for a customer without rules. The password help appears while no
 * stored record exists. The password is not marked as required: readUser starts it empty, and
 * userSave turns an empty one into undefined instead of sending a blank password.
 */
export const basicFields = (state: StoreState): UserElement[] => [
  {
    tab: 'basic',
    type: 'InputText',
    name: 'name',
    label: 'vyx.admin.UserForm.Name',
    placeholder: 'vyx.admin.UserForm.PlaceholderName',
    required: true,
  },
  {
    tab: 'basic',
    type: 'InputEmail',
    name: 'email',
    label: 'vyx.admin.UserForm.Email',
    placeholder: 'vyx.admin.UserForm.PlaceholderEmail',
    required: companyRules[selectIdentity(state).customerId]?.needsEmail,
  },
  {
    tab: 'basic',
    type: 'InputText',
    name: 'login',
    label: 'vyx.admin.UserForm.Login',
    placeholder: 'vyx.admin.UserForm.PlaceholderLogin',
    required: true,
    gridSize: 50,
  },
  {
    tab: 'basic',
    type: 'InputPassword',
    name: 'password',
    label: 'vyx.admin.UserForm.Password',
    help: selectResult(state, 'user__inEditor') ? undefined : 'vyx.admin.UserForm.PasswordHelp',
    autoComplete: 'new-password',
    toggleVisibility: true,
    gridSize: 50,
  },
];

/**
 * Needs no state up front, since its conditions are functions or prerequisites. The gender options
 * rely on genderOf, which turns "M" into "m" and null into the empty string of the last option.
 * The value 1 of profile_adm_id reveals the profile checkboxes; with 0, userSave treats the chosen
 * profiles as an empty list. The status decides about the reason as well: somebody on holiday
 * ("FE") who is set to active is saved with null as reason.
 */
export const advancedFields: UserElement[] = [
  {
    tab: 'advanced',
    type: 'RadioGroup',
    name: 'status',
    label: 'vyx.admin.UserForm.Status',
    options: [
      { value: true, label: 'vyx.admin.UserForm.Active' },
      { value: false, label: 'vyx.admin.UserForm.Inactive' },
    ],
    inline: true,
    useProps: useOwnAccess,
    gridSize: 50,
  },
  {
    tab: 'advanced',
    type: 'Select',
    name: 'employee_status_id',
    label: 'vyx.admin.UserForm.InactiveReason',
    options: [
      { value: 'DS', label: 'vyx.admin.UserForm.ReasonDismissed' },
      { value: 'AF', label: 'vyx.admin.UserForm.ReasonAway' },
      { value: 'FE', label: 'vyx.admin.UserForm.ReasonHoliday' },
      { value: 'LI', label: 'vyx.admin.UserForm.ReasonLeave' },
    ],
    // The strict comparison hides the field when the setting is absent. readUser and startUser
    // supply "DS" in either case, so the reason has a default even where nobody can choose one.
    isOffered: (state) => selectInstanceSettingEnabled(state, 'treatment_for_inative_users') === true,
    prerequisites: [{ field: 'status', value: false }],
    gridSize: 50,
  },
  {
    tab: 'advanced',
    type: 'RadioGroup',
    name: 'gender',
    label: 'vyx.admin.UserForm.SelectGender',
    options: [
      { value: 'm', label: 'vyx.admin.UserForm.GenderMasc' },
      { value: 'f', label: 'vyx.admin.UserForm.GenderFem' },
      { value: '', label: 'vyx.admin.UserForm.GenderNotInf' },
    ],
    inline: true,
  },
  {
    tab: 'advanced',
    type: 'Select',
    name: 'language_id',
    label: 'vyx.admin.UserForm.Language',
    options: [
      { value: 'pt-BR', label: 'vyx.admin.UserForm.LanguagePortuguese' },
      { value: 'en-US', label: 'vyx.admin.UserForm.LanguageEnglish' },
      { value: 'es-ES', label: 'vyx.admin.UserForm.LanguageSpanish' },
    ],
    gridSize: 50,
  },
  {
    tab: 'advanced',
    type: 'Select',
    name: 'profile_adm_id',
    label: 'vyx.admin.UserForm.ProfileAdmId',
    help: 'vyx.admin.UserForm.ProfileAdmIdHelp',
    options: [
      { value: 0, label: 'vyx.admin.UserForm.ProfileAdmIdNo' },
      { value: 1, label: 'vyx.admin.UserForm.ProfileAdmIdAdm' },
    ],
    isOffered: mayManageAdmins,
    useProps: useOwnAccess,
    gridSize: 50,
  },
  {
    tab: 'advanced',
    component: UserFormProfileAdmin,
    isOffered: mayManageAdmins,
    prerequisites: [{ field: 'profile_adm_id', value: 1 }],
  },
  {
    tab: 'advanced',
    type: 'InputText',
    name: 'external_code',
    label: 'vyx.admin.UserForm.ExternalCode',
    gridSize: 50,
  },
  {
    tab: 'advanced',
    type: 'InputText',
    name: 'document',
    label: 'vyx.admin.UserForm.Document',
    help: 'vyx.admin.UserForm.DocumentHelp',
    gridSize: 50,
  },
  {
    tab: 'advanced',
    type: 'Checkbox',
    name: 'blocked',
    label: 'vyx.admin.UserForm.Blocked',
    help: 'vyx.admin.UserForm.BlockedHelp',
    useProps: useOwnAccess,
  },
];
