import type { ReactNode } from 'react';
import { useNavigate } from 'react-router';
import { selectFirstEnvironmentId } from '~/core/environment/userCompetitions';
import { selectUserRelated } from '~/core/environment/userRelated';
import { addNotificationError } from '~/core/notices';
import { selectInstanceSetting } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { pressable } from '~/shell/ui/pressable';
import { avatarPage, isMascot } from '../identity/avatarRules';
import { ProfilePicture } from '../identity/ProfilePicture';
import { addressOf, hasPlace } from '../places';

interface OwnPictureProps {
  size: string;
  className: string;
  children?: ReactNode;
}

/** The learner's picture. It leads to the page that changes it, which belongs to an environment. */
export function OwnPicture({ size, className, children }: OwnPictureProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { avatar, gender, hasAvatar } = useAppSelector(selectUserRelated);
  const customerId = useAppSelector((state) => selectIdentity(state).customerId);
  const competitionId = useAppSelector(selectFirstEnvironmentId);
  const avatarType = useAppSelector((state) => selectInstanceSetting(state, 'avatar_type'));
  const page = avatarPage({ ofInstance: avatarType });
  const picture = (
    <ProfilePicture
      {...{ avatar, gender, size, customerId, avatarType }}
      isAvatarTypeMascot={isMascot({ ofInstance: avatarType })}
    />
  );
  if (!page || !hasPlace(page)) return <div className={className}>{picture}</div>;

  function edit() {
    if (!page || !competitionId) {
      dispatch(addNotificationError(t('vyx.admin.HomeMenuSideMain.ToEditAvatar')));
      return;
    }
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
