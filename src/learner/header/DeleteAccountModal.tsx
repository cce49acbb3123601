import { failedResponseOf } from '~/core/http/apiError';
import { save } from '~/core/requests/saves';
import { logout } from '~/core/session/logout';
import { selectIdentity } from '~/core/store/auth';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { Label } from '~/shell/ui/display/Label';
import { Spinner } from '~/shell/ui/display/Spinner';
import { signOut } from './useUserMenuEntries';

/**
 * Whether the service no longer accepts the session. Perhaps an earlier attempt has deleted the account, but
 * the response was lost.
 */
const isSessionOver = (failure: unknown) => failedResponseOf(failure).status === 401;

const explain = (failure: unknown) => async () =>
  isSessionOver(failure) ? 'vyx.HeaderMenu.deletionunconfirmed' : undefined;

/** Deletes the account and signs out. After a failure, a notice tells the person, who stays signed in. */
const deleteMyAccount = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  const params = { userIds: userId, selfDelete: true };
  try {
    const url = `/${customerId}/users/selfDeleteUserPermanently`;
    await dispatch(save({ url, method: 'delete', params }, { explain }));
  } catch (error) {
    console.error('The account could not be deleted.', error);
    // Signs out to the sign-in form, because the company's own exit page would not show the notice.
    if (isSessionOver(error)) await dispatch(logout());
    return;
  }
  await dispatch(signOut());
};

export function DeleteAccountModal({ onClose }: { onClose: () => void }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const isSubmitting = useAppSelector((state) => state.ui.isSubmitting);
  return (
    <Modal title={t('vyx.HeaderMenu.deleteAccount')} small onClickOutside={onClose}>
      <p className="Delete_warning">
        <Label id="vyx.admin.HeaderMenu.DeleteMessage" />
      </p>
      <div className="Delete_buttons">
        <Button look="outlined" clickHandler={onClose}>
          <Label id="vyx.all.cancel" />
        </Button>
        <Button look="danger" disabled={isSubmitting} clickHandler={() => dispatch(deleteMyAccount())}>
          <Label id="vyx.all.confirm" />
        </Button>
      </div>
      {isSubmitting && <Spinner fullscreen />}
    </Modal>
  );
}
