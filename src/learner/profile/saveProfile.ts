import { uniqBy } from 'es-toolkit';
import { updateUserRelated } from '~/core/environment/userRelated';
import { isPassing } from '~/core/http/apiError';
import { apiRequest, type RequestConfig } from '~/core/http/httpClients';
import { tellSaved } from '~/core/http/saves';
import { findUnconfirmed, sendOnce } from '~/core/http/sendOnce';
import { signOutCount } from '~/core/session/logout';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { type EnteredField, enteredFields, valuesToSend, withChanges } from '~/core/user/additionalValues';
import { fetchUserAttributes, type UserAttributeValue, userAttributesRequest } from '~/core/user/attributes';
import { renewUser } from '~/core/user/renewUser';
import { traceUserChange } from '~/core/user/userRecords';
import { fetchProfile, type OwnFields } from './profileData';
import { type ProfileForm, recordToSend } from './profileFormValues';

/** The service took everything but the password, for the reason that its cause tells. */
export class PasswordRefused extends Error {}

const send =
  (request: RequestConfig): AppThunk<Promise<unknown>> =>
  (_, getState) =>
    apiRequest(request, getState);

const PASSWORD = 'password';

/** Changes the password, once: the service refuses one that has been used before, and so the same a second time. */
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
  /** a new one */
  password: string;
  /** the additional fields as they were loaded, where there are some on the page, and what has been entered there */
  own?: OwnFields & { entered: UserAttributeValue[] };
}

/** The first value of a required field says that the field is one. */
function markRequired(values: UserAttributeValue[], fields: EnteredField[]) {
  const isRequired = ({ attribute_id }: UserAttributeValue) =>
    fields.some(({ item }) => item.required && item.attribute.attributeId === attribute_id);
  const firsts = uniqBy(values.filter(isRequired), ({ attribute_id }) => attribute_id);
  return values.map((value) => (firsts.includes(value) ? { ...value, required: true } : value));
}

/** What has been entered may be older than what the person has saved at another device. */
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
 * Saves people's own data, with their password last, since it may be refused; rejects where it stopped, for the screen to
 * tell.
 */
export const saveProfile =
  ({ changes, password, own }: ProfileChange): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const signOuts = signOutCount();
    // Looked for now, since saving the rest changes the record as well.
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
    // After a sign-out the store belongs to the next person.
    if (signOutCount() !== signOuts) return;
    dispatch(tellSaved());
    // The first visit to the profile is done.
    dispatch(updateUserRelated({ isFirstAccess: false }));
    // Runs in the background.
    dispatch(renewUser());
  };
