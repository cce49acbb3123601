import { failedResponseOf } from '~/core/http/apiError';
import { save } from '~/core/http/saves';
import { logout } from '~/core/session/logout';
import { selectIdentity } from '~/core/store/auth';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { Label } from '~/shell/ui/display/Label';
import { Spinner } from '~/shell/ui/display/Spinner';
import { signOut } from './useUserMenuEntries';

/** The session has ended, perhaps since an earlier try has deleted the account and its answer was lost. */
const isSessionOver = (failure: unknown) => failedResponseOf(failure).status === 401;

const explain = (failure: unknown) => async () =>
  isSessionOver(failure) ? 'vyx.HeaderMenu.deletionunconfirmed' : undefined;

/** Deletes the account and signs out. When that fails, a notice has told so and the person stays. */
const deleteMyAccount = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  const params = { userIds: userId, selfDelete: true };
  try {
    const url = `/${customerId}/users/selfDeleteUserPermanently`;
    await dispatch(save({ url, method: 'delete', params }, { explain }));
  } catch (error) {
    console.error('The account could not be deleted.', error);
    // The notice would be lost at the address that the company has for leaving.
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
        <Button type="2" clickHandler={onClose}>
          <Label id="vyx.all.cancel" />
        </Button>
        <Button type="danger" disabled={isSubmitting} clickHandler={() => dispatch(deleteMyAccount())}>
          <Label id="vyx.all.confirm" />
        </Button>
      </div>
      {isSubmitting && <Spinner fullscreen />}
    </Modal>
  );
}
