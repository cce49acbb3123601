/*
 * Shows the learner's picture and, where the company's type of avatar has an editing page, makes
 * it pressable. Pressing it loads the person's environments, takes one of them and navigates to
 * the editing page inside it. If there is none, a notice explains why instead. The environments
 * are fetched only on a press, so showing the picture doesn't cost that request.
 */
import type { ReactNode } from 'react';
import { useNavigate } from 'react-router';
import { fetchOwnEnvironments, firstOf } from '~/core/environment/ownEnvironments';
import { selectUserRelated } from '~/core/environment/userRelated';
import { isGone } from '~/core/http/apiError';
import { addNotificationError } from '~/core/notifications/notices';
import { useIsOpen } from '~/core/requests/useIsOpen';
import { selectInstanceSetting } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { selectServiceError } from '~/core/store/services';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { translateAsync, useTranslate } from '~/core/translation/translate';
import { pressable } from '~/shell/ui/behaviour/pressable';
import { avatarPage, isMascot } from '../identity/avatarRules';
import { ProfilePicture } from '../identity/ProfilePicture';
import { addressOf } from '../places';

/**
 * Tells why the avatar page can't open: the person has no environment, or the environments failed to load.
 */
const tellNoEnvironment = (): AppThunk => async (dispatch, getState) => {
  // Read after `fetchOwnEnvironments` has finished, so it reflects that load. No message means
  // that the load succeeded but found no environment, and a "gone" error is treated alike; other
  // errors get the text about a failed load.
  const error = selectServiceError(getState(), 'userCompetitions');
  const key =
    error.message === undefined || isGone(error)
      ? 'vyx.admin.HomeMenuSideMain.ToEditAvatar'
      : 'vyx.ui.loadfailed';
  dispatch(addNotificationError(await dispatch(translateAsync(key))));
};

interface OwnPictureProps {
  size: string;
  className: string;
  children?: ReactNode;
}

/** The learner's picture, with a link to the page that changes it. That page belongs to an environment. */
export function OwnPicture({ size, className, children }: OwnPictureProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const isOpen = useIsOpen();
  const { avatar, gender, hasAvatar } = useAppSelector(selectUserRelated);
  const customerId = useAppSelector((state) => selectIdentity(state).customerId);
  const avatarType = useAppSelector((state) => selectInstanceSetting(state, 'avatar_type'));
  const page = avatarPage({ ofInstance: avatarType });
  const picture = (
    <ProfilePicture
      {...{ avatar, gender, size, customerId, avatarType }}
      isAvatarTypeMascot={isMascot({ ofInstance: avatarType })}
    />
  );
  // Without an editing page the picture is plain, and `children` are left out along with the
  // press.
  if (!page) return <div className={className}>{picture}</div>;

  async function edit() {
    const competitionId = firstOf(await dispatch(fetchOwnEnvironments()));
    // Checked after the wait, so a false `isOpen.current` stops both the notice and the
    // navigation. The repeated test of `page` is for TypeScript, which doesn't carry the earlier
    // check into this function.
    if (!isOpen.current || !page) return;
    if (!competitionId) {
      dispatch(tellNoEnvironment());
      return;
    }
    // The suffix is added only if the type is `ludico` and the person has both an avatar and a
    // gender. A gender of `F`, for example, would append `/F/E`; in other cases the address stays
    // as it is.
    const isComposed = avatarType?.value === 'ludico' && hasAvatar && gender;
    navigate(addressOf(page, { competitionId }) + (isComposed ? `/${gender}/E` : ''));
  }
  return (
    <div className={`goEditAvatar pointer ${className}`} {...pressable(edit, { label: t('vyx.ui.avatar') })}>
      {picture}
      {children}
    </div>
  );
}
