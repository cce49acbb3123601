import { Suspense } from 'react';
import { AVATAR_TYPE_NONE, AVATAR_TYPE_PHOTO } from '~/core/avatar/savedAvatar';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { ResourceNotFound } from '~/shell/ui/display/ResourceNotFound';
import { Spinner } from '~/shell/ui/display/Spinner';
import { selectAvatarType } from './avatarType';

const Avatar = lazyScreen(() => import('./Avatar'), 'Avatar');
const AvatarEditor = lazyScreen(() => import('./AvatarEditor'), 'AvatarEditor');
const AvatarPhoto = lazyScreen(() => import('./AvatarPhoto'), 'AvatarPhoto');

function NoAvatars() {
  const t = useTranslate();
  return (
    <ResourceNotFound
      icon="exclamation-triangle"
      title={t('vyx.avata.disabled')}
      description={t('vyx.avata.disabledhere')}
    />
  );
}

/** Lets people change their picture: with a photo or an avatar, as the environment's settings say. */
export function AvatarPage() {
  const type = useAppSelector(selectAvatarType);
  // Decided before a lazy screen is rendered, so the notice needs no `Suspense`. Types other than
  // none and photo lead to `Avatar`, which itself tells mascots from drawn avatars.
  if (type === AVATAR_TYPE_NONE) return <NoAvatars />;
  return (
    <Suspense fallback={<Spinner />}>{type === AVATAR_TYPE_PHOTO ? <AvatarPhoto /> : <Avatar />}</Suspense>
  );
}

export function AvatarEditorPage() {
  // Checks the type again, because the editor has its own address and can be opened without
  // passing through `AvatarPage`.
  const type = useAppSelector(selectAvatarType);
  if (type === AVATAR_TYPE_NONE) return <NoAvatars />;
  return (
    <Suspense fallback={<Spinner />}>
      <AvatarEditor />
    </Suspense>
  );
}
