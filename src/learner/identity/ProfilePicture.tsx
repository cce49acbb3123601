import type { ReactNode } from 'react';
import { renewedAddress, storedFileAddress } from '~/core/files/fileAddresses';
import type { InstanceSetting } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { classNames } from '~/shell/ui/display/classNames';
import { useBrokenPicture } from '~/shell/ui/display/useBrokenPicture';
import { useIsAppMode } from '../layout/useIsAppMode';
import defaultPicture from './defaultPicture.svg';
import './ProfilePicture.css';

const SIZES: Record<string, string> = {
  mini: 'ProfilePicture--mini',
  medium: 'ProfilePicture--medium',
  large: 'ProfilePicture--large bg-color-5',
  'large--withBorder': 'ProfilePicture--large--withBorder bg-color-5',
};

interface ProfilePictureProps {
  avatar?: string;
  /** "mini" (the default), "medium", "large" or "large--withBorder". */
  size?: string;
  /**
   * With "ludico", an avatar made of separate items, the whole picture shows. All other pictures fill the
   * circle, which cuts off their corners.
   */
  avatarType?: InstanceSetting | null;
  /** Shows the company's mascot for `gender` instead of the picture. */
  isAvatarTypeMascot?: boolean;
  customerId?: string;
  gender?: string;
  /** Content of a badge at the picture's edge. */
  notification?: ReactNode;
}

/**
 * Companies have a mascot for each of these two genders, but none for people who describe their gender
 * themselves.
 */
export const hasMascot = (gender?: string) => gender === 'f' || gender === 'm';

export const mascotPicture = (customerId?: string, gender?: string) =>
  storedFileAddress(`${customerId}/avatares/mascotes`, `${gender}.png`);

/** A person's picture. Screen readers skip it, because the name always stands beside it. */
export function ProfilePicture(props: ProfilePictureProps) {
  const { avatar, size, avatarType, customerId, gender, notification } = props;
  const replacedAt = useAppSelector((state) => state.ui.avatarTimestamp);
  const isAppMode = useIsAppMode();
  const isMascot = props.isAvatarTypeMascot && hasMascot(gender);
  const picture = isMascot ? mascotPicture(customerId, gender) : avatar || defaultPicture;
  const own = renewedAddress(picture, replacedAt);
  const [broken, setBroken] = useBrokenPicture();
  const isBroken = own === broken;
  const isShownWhole = isMascot || avatarType?.value === 'ludico';
  return (
    <div
      className={classNames(
        'ProfilePicture',
        isAppMode && 'ProfilePicture--app-mode',
        'bg-light border-color-5',
        SIZES[size || 'mini'],
      )}
      style={{
        backgroundImage: `url(${JSON.stringify(isBroken ? defaultPicture : own)})`,
        backgroundSize: isShownWhole ? 'contain' : undefined,
      }}
    >
      {/* Background images report no failure, so a hidden image checks the address. */}
      {picture !== defaultPicture && !isBroken && (
        <img src={own} alt="" hidden onError={() => setBroken(own)} />
      )}
      {notification && <div className="ProfilePicture__notification text-bold text-sm">{notification}</div>}
    </div>
  );
}
