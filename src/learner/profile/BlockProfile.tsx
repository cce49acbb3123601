/*
 * Loads the profile and hands it to the form, with a spinner while it loads and a retry message if
 * there is no profile to show.
 */
import { useRequest } from '~/core/requests/useRequest';
import { useTranslate } from '~/core/translation/translate';
import { Spinner } from '~/shell/ui/display/Spinner';
import { RetryMessage } from '../RetryMessage';
import './BlockProfile.css';
import { ProfileForm } from './ProfileForm';
import { fetchProfile } from './profileData';

export function BlockProfile() {
  const t = useTranslate();
  const { data: profile, status, error, loadAgain } = useRequest(fetchProfile(), '');
  // Data is tested before the status: with a profile, the form shows whatever state the request is
  // in.
  return (
    <div className="Block BlockProfile">
      <h1>{t('vyx.ui.myprofile')}</h1>
      {profile && <ProfileForm profile={profile} />}
      {!profile &&
        (status === 'loading' ? (
          <Spinner />
        ) : (
          <RetryMessage text={t('vyx.profile.notloaded')} error={error} onRetry={loadAgain} />
        ))}
    </div>
  );
}
