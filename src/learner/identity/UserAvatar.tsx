/*
 * Shows the learner's picture and makes it a link if there is a page for changing it. Settings of
 * the environment and the company are collected in `facts`, and the functions from `avatarRules`
 * derive the link, the styling and the kind of picture from them. `ProfilePicture` then does the
 * drawing.
 */
import { Link, useParams } from 'react-router';
import { selectCompetition } from '~/core/environment/environment';
import { selectUserRelated } from '~/core/environment/userRelated';
import { selectCompetitionSetting, selectInstanceSetting } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/display/classNames';
import { useIsAppMode } from '../layout/useIsAppMode';
import { addressOf } from '../places';
import { avatarPage, hasOwnPicture, isAvatarContained, isMascot } from './avatarRules';
import { ProfilePicture } from './ProfilePicture';
import './UserAvatar.css';

/** The learner's picture, with a link to the page that changes it. */
export function UserAvatar({ size }: { size: string }) {
  const t = useTranslate();
  const { competitionId } = useParams();
  const isAppMode = useIsAppMode();
  const { avatar, gender } = useAppSelector(selectUserRelated);
  const customerId = useAppSelector((state) => selectIdentity(state).customerId);
  // The rules all get this same object, so link and picture cannot rest on different settings. The
  // selectors inside are hooks and must run on each render, in the same order.
  const facts = {
    ofEnvironment: useAppSelector((state) => selectCompetitionSetting(state, 'avatar_type')),
    ofInstance: useAppSelector((state) => selectInstanceSetting(state, 'avatar_type')),
    isEnvironmentAvailable: useAppSelector((state) => selectCompetition(state).available),
  };
  const page = avatarPage(facts);
  const className = classNames(
    'UserAvatar',
    isAppMode && 'UserAvatar--app-mode',
    isAvatarContained(facts) && 'UserAvatar--contain',
  );
  // Without an avatar, `ProfilePicture` falls back to its default picture. A mascot takes
  // precedence over both, but only if `gender` is `f` or `m`.
  const picture = (
    <ProfilePicture
      avatar={hasOwnPicture(facts) ? avatar : undefined}
      size={size}
      // The environment's setting comes first: its photos must fill the circle, even if the company's other
      // environments use avatars.
      avatarType={facts.ofEnvironment?.value ? facts.ofEnvironment : facts.ofInstance}
      customerId={customerId}
      gender={gender}
      isAvatarTypeMascot={isMascot(facts)}
    />
  );
  // Without a page, a plain `div` with the same classes replaces the link. The link needs its
  // `aria-label`, because the picture inside offers no text that could name it.
  if (!page) return <div className={className}>{picture}</div>;
  return (
    <Link className={className} to={addressOf(page, { competitionId })} aria-label={t('vyx.ui.avatar')}>
      {picture}
    </Link>
  );
}
