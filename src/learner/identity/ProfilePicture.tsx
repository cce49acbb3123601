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
  /** address of the picture */
  avatar?: string;
  /** "mini", "medium", "large" or "large--withBorder"; mini without it */
  size?: string;
  /** a composed avatar ("ludico") is shown whole, a photo fills the circle */
  avatarType?: InstanceSetting | null;
  /** shows the company's mascot of this gender instead of the picture */
  isAvatarTypeMascot?: boolean;
  customerId?: string;
  gender?: string;
  /** stands in a badge at the picture's edge */
  notification?: ReactNode;
}

/**
 * A company has two mascots, one for each of these genders; people with a description of their own start without one.
 */
export const hasMascot = (gender?: string) => gender === 'f' || gender === 'm';

export const mascotPicture = (customerId?: string, gender?: string) =>
  storedFileAddress(`${customerId}/avatares/mascotes`, `${gender}.png`);

/** A person's picture. It has no text for screen readers, because the name always stands beside it. */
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
      {/* Backgrounds don't tell when there is no such file. */}
      {picture !== defaultPicture && !isBroken && (
        <img src={own} alt="" hidden onError={() => setBroken(own)} />
      )}
      {notification && <div className="ProfilePicture__notification text-bold text-sm">{notification}</div>}
    </div>
  );
}
