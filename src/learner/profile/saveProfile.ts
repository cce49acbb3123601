import { uniqBy } from 'es-toolkit';
import { updateUserRelated } from '~/core/environment/userRelated';
import { isPassing } from '~/core/http/apiError';
import { apiRequest, type RequestConfig } from '~/core/http/httpClients';
import { tellSaved } from '~/core/requests/saves';
import { findUnconfirmed, sendOnce } from '~/core/requests/sendOnce';
import { signOutCount } from '~/core/session/logout';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { type EnteredField, enteredFields, valuesToSend, withChanges } from '~/core/user/additionalValues';
import { fetchUserAttributes, type UserAttributeValue, userAttributesRequest } from '~/core/user/attributes';
import { renewUser } from '~/core/user/renewUser';
import { traceUserChange } from '~/core/user/userRecords';
import { noteSavedProfile } from '~/shell/landing/savedProfile';
import { fetchProfile, type OwnFields } from './profileData';
import { type ProfileForm, recordToSend } from './profileFormValues';

/** Thrown if the service saved everything except the password. `cause` holds the reason. */
export class PasswordRefused extends Error {}

const send =
  (request: RequestConfig): AppThunk<Promise<unknown>> =>
  (_, getState) =>
    apiRequest(request, getState);

const PASSWORD = 'password';

/** Changes the password only once, because the service refuses a password that was used before. */
const changePassword =
  (password: string, request: RequestConfig): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const trace = traceUserChange(customerId, userId);
    return dispatch(
      sendOnce({ name: PASSWORD, what: password, isUnique: true, send: () => send(request), ...trace }),
    );
  };

interface ProfileChange {
  changes: Partial<ProfileForm>;
  /** The new password, or an empty text. */
  password: string;
  /**
   * The additional fields as loaded, together with the entered values. Undefined if the page has no such
   * fields.
   */
  own?: OwnFields & { entered: UserAttributeValue[] };
}

/** The service expects `required` on the first value of each required field. */
function markRequired(values: UserAttributeValue[], fields: EnteredField[]) {
  const isRequired = ({ attribute_id }: UserAttributeValue) =>
    fields.some(({ item }) => item.required && item.attribute.attributeId === attribute_id);
  const firsts = uniqBy(values.filter(isRequired), ({ attribute_id }) => attribute_id);
  return values.map((value) => (firsts.includes(value) ? { ...value, required: true } : value));
}

/**
 * Applies the entered values to the newest stored ones, because the person may have changed others on another
 * device.
 */
const saveOwnFields =
  (
    { groups, values, entered }: NonNullable<ProfileChange['own']>,
    groupId?: number,
  ): AppThunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const newest = await dispatch(fetchUserAttributes(customerId, userId));
    const changed = withChanges(newest, values, entered);
    const fields = enteredFields(groups, changed, groupId);
    const sent = markRequired(valuesToSend(changed, fields), fields);
    return dispatch(send(userAttributesRequest(customerId, userId, sent)));
  };

/**
 * Saves the person's data, the password last, because the service may refuse it. Rejects at the first
 * failure, which the screen reports.
 */
export const saveProfile =
  ({ changes, password, own }: ProfileChange): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const signOuts = signOutCount();
    // Looks for an earlier password change whose response was lost. Only the record's date of change reveals
    // it, and each save below replaces that date.
    const last = await dispatch(findUnconfirmed(PASSWORD));
    const isTaken = last?.found !== undefined && last.what === password;
    const profile = await dispatch(fetchProfile());
    const data = recordToSend(profile, changes);
    const request = { url: `/${customerId}/users/one/${userId}`, method: 'put', data } as const;
    await dispatch(send(request));
    if (own) await dispatch(saveOwnFields(own, profile.record.groups[0]?.group_id));
    if (password && !isTaken) {
      const withPassword = { ...request, data: { ...data, password, ConfirmPassword: password } };
      await dispatch(changePassword(password, withPassword)).catch((cause) => {
        throw isPassing(cause) ? cause : new PasswordRefused('', { cause });
      });
    }
    noteSavedProfile({ customerId, userId });
    // The person may have signed out while the data was being saved, and somebody else may have signed in.
    if (signOutCount() !== signOuts) return;
    dispatch(tellSaved());
    dispatch(updateUserRelated({ isFirstAccess: false }));
    dispatch(renewUser());
  };
