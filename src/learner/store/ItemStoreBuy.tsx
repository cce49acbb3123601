import { type FormEvent, useState } from 'react';
import { AVATAR_TYPE_LUDIC } from '~/core/avatar/savedAvatar';
import { changeAvatarItemColor } from '~/core/avatar/userAvatar';
import { selectUserRelated } from '~/core/environment/userRelated';
import { isTrue } from '~/core/legacy';
import { addNotificationError, addNotificationSuccess } from '~/core/notifications/notices';
import { useIsOpen } from '~/core/requests/useIsOpen';
import { useLoad } from '~/core/requests/useLoad';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { TryAgain } from '~/shell/loading/TryAgain';
import { announce } from '~/shell/ui/behaviour/announce';
import { Button } from '~/shell/ui/buttons/Button';
import { SubmitButton } from '~/shell/ui/buttons/SubmitButton';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { classNames } from '~/shell/ui/display/classNames';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { selectAvatarType } from '../avatar/avatarType';
import { ProfilePictureEditor } from '../avatar/ProfilePictureEditor';
import { fulfilWish } from './fulfilWish';
import './ItemStoreBuy.css';
import { ItemStoreBuyColor } from './ItemStoreBuyColor';
import { ItemStoreItem } from './ItemStoreItem';
import { previewAvatar } from './previewAvatar';
import { isProduct, type StoreItem } from './storeItems';
import { type ItemWish, refusalOf } from './storeRules';

const TITLES: Record<ItemWish, string> = {
  buy: 'vyx.store.buyitem',
  wear: 'vyx.store.equipitem',
  takeOff: 'vyx.store.removeitem',
};

/** Translation keys of the messages after a success. */
const DONE: Record<ItemWish, string> = {
  buy: 'vyx.store.nowyours',
  wear: 'vyx.store.inuse',
  takeOff: 'vyx.store.notinuse',
};

interface ItemStoreBuyProps {
  item: StoreItem;
  wish: ItemWish;
  competitionId: string;
  title?: string;
  description?: string;
  /** Set for an unlocked product, which the learner already owns: confirming only closes the dialog. */
  skipBuyItemWhenConfirm?: boolean;
  /** Id of the person whose avatar is shown; by default the learner's own. */
  userIdToBeDisplayed?: string | number;
  /** Called when the learner's coins or items may have changed. */
  onDataChange: () => void;
  onClose: () => void;
}

/** Shows how an item looks on the avatar, and lets the learner buy it, put it on or take it off. */
export function ItemStoreBuy(props: ItemStoreBuyProps) {
  const { item, wish, competitionId, title, description, onDataChange, onClose } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { userId: ownId } = useAppSelector(selectIdentity);
  const userId = props.userIdToBeDisplayed ?? ownId;
  // If the coins have not loaded, the service decides whether they suffice.
  const { gender = '', coins = Number.POSITIVE_INFINITY } = useAppSelector(selectUserRelated);
  // In companies with photos instead of avatars, there is nothing to preview.
  const isComposed = useAppSelector(selectAvatarType) === AVATAR_TYPE_LUDIC;
  const showsAvatar = isComposed && !isProduct(item);
  const isOpen = useIsOpen();
  const avatar = useLoad(
    'userAvatar',
    previewAvatar({ item, wish, gender, userId, isAwaited: () => isOpen.current }),
    '',
  );
  const [color, setColor] = useState(item.defaultColor ?? '');
  const [isBusy, setIsBusy] = useState(false);
  const isReady = avatar.status === 'loaded';

  async function confirm(event: FormEvent) {
    event.preventDefault();
    if (isBusy) return;
    if (props.skipBuyItemWhenConfirm) return onClose();
    const refusal = refusalOf({ wish, item, coins });
    if (refusal) return dispatch(addNotificationError(t(refusal)));
    setIsBusy(true);
    const outcome = await dispatch(fulfilWish({ item, wish, competitionId, color, userId }));
    // A refusal usually means that the shown coins or stock are outdated.
    onDataChange();
    if (outcome === 'done') {
      const text = `${item.name}: ${t(DONE[wish])}`;
      if (wish === 'buy') dispatch(addNotificationSuccess(text));
      else announce(text);
    } else setIsBusy(false);
    const isOver = outcome === 'done' || (outcome === 'outdated' && wish === 'wear');
    if (isOver && isOpen.current) onClose();
  }

  function preview() {
    if (avatar.status === 'loading') return showsAvatar && <Spinner />;
    if (avatar.status === 'failed') {
      return (
        <MessageAlert type="warning">
          <TryAgain
            look="plain"
            text={t('vyx.avata.notloaded')}
            error={avatar.error}
            onRetry={avatar.loadAgain}
          />
        </MessageAlert>
      );
    }
    return showsAvatar && <ProfilePictureEditor />;
  }

  return (
    // People can close the dialog while saving. A notice then tells the result.
    <Modal small title={title ?? t(TITLES[wish])} onClickOutside={onClose}>
      <form className="ItemStoreBuy" aria-busy={isBusy} onSubmit={confirm}>
        {description && <p>{description}</p>}
        <div className={classNames('ItemStoreBuy__preview', !isComposed && 'ItemStoreBuy__previewPhoto')}>
          {preview()}
          <ItemStoreItem item={item} showsPrice={wish === 'buy' && !props.skipBuyItemWhenConfirm} />
        </div>
        {isTrue(item.enableColor) && wish !== 'takeOff' && (
          <ItemStoreBuyColor
            disabled={!isReady || isBusy}
            color={color}
            onColorClick={(chosen) => {
              setColor(chosen);
              dispatch(changeAvatarItemColor({ category: item.category, color: chosen }));
            }}
          />
        )}
        <div className="ItemStoreBuy__buttons">
          <Button look="outlined" disabled={isBusy} clickHandler={onClose}>
            {t('vyx.all.cancel')}
          </Button>
          <SubmitButton disabled={!isReady} isBusy={isBusy}>
            {t('vyx.all.confirm')}
          </SubmitButton>
        </div>
      </form>
    </Modal>
  );
}
