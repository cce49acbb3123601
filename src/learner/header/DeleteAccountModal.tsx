import { save } from '~/core/http/saves';
import { selectIdentity } from '~/core/store/auth';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/Button';
import { Label } from '~/shell/ui/Label';
import { Modal } from '~/shell/ui/Modal';
import { Spinner } from '~/shell/ui/Spinner';
import { signOut } from './useUserMenuEntries';

/** Deletes the account and signs out. When that fails, a notice has told so and the person stays. */
const deleteMyAccount = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  const params = { userIds: userId, selfDelete: true };
  try {
    await dispatch(save({ url: `/${customerId}/users/selfDeleteUserPermanently`, method: 'delete', params }));
  } catch (error) {
    console.error('The account could not be deleted.', error);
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
