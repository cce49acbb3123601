import { updateUserRelated } from '~/core/environment/userRelated';
import { SUCCESS_SAVE_KEY, save } from '~/core/http/saves';
import { addNotificationSuccess } from '~/core/notices';
import { signOutCount } from '~/core/session/logout';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import { postUserAttributes, type UserAttributeValue } from '~/core/user/attributes';
import { renewUser } from '~/core/user/renewUser';
import type { recordToSend } from './profileForm';

interface ProfileChange {
  record: ReturnType<typeof recordToSend>;
  /** of the additional fields, where there are some on the page */
  values?: UserAttributeValue[];
  /** the record is safe, even if the rest should fail */
  onRecordSaved: () => void;
}

/** Saves people's own data; rejects where it stopped, of which a notice tells. */
export const saveProfile =
  ({ record, values, onRecordSaved }: ProfileChange): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const signOuts = signOutCount();
    const request = { url: `/${customerId}/users/one/${userId}`, method: 'put', data: record } as const;
    await dispatch(save(request, { silent: true, errorKey: 'vyx.profile.notsaved' }));
    onRecordSaved();
    if (values) await dispatch(postUserAttributes(customerId, userId, values));
    // After a sign-out the store is for whoever comes next.
    if (signOutCount() !== signOuts) return;
    dispatch(addNotificationSuccess(await dispatch(translateAsync(SUCCESS_SAVE_KEY))));
    // Whoever has been here need not be led here again.
    dispatch(updateUserRelated({ isFirstAccess: false }));
    await dispatch(renewUser());
  };
