/*
 * Shows a banner on the home page that leads to `/start`. It has two causes: a creation left
 * halfway, read from a store outside React, or an administrator without environments for whom a
 * request says that the setup is due. The first cause takes precedence, since the request isn't
 * made while a creation is left halfway.
 */
import { useSyncExternalStore } from 'react';
import { useNavigate } from 'react-router';
import { useOwnEnvironments } from '~/core/environment/ownEnvironments';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import '~/learner/home/LayoutBanner.css';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { creationKey, forgetCreation, isLeftHalfway, subscribeToCreations } from '../creation/creations';
import { isSetupDue } from './isSetupDue';

/**
 * Offers on the home page to set up the company, if it has no environment yet or the administrator has left
 * the setup halfway. Only in the second case can people dismiss the offer.
 */
export function SetupOffer() {
  const t = useTranslate();
  const navigate = useNavigate();
  const identity = useAppSelector(selectIdentity);
  const key = creationKey(identity, 'trial');
  const isLeft = useSyncExternalStore(subscribeToCreations, () => isLeftHalfway(key));
  // While the environments are unknown, the comparison is with `undefined` and gives false, so no
  // request starts too early.
  const isNowhere = useOwnEnvironments()?.length === 0;
  const setup = useRequest(isNowhere && !isLeft ? isSetupDue() : undefined, key);
  // A request that is still running or has failed without data shows no banner.
  if (!isLeft && !setup.data) return null;
  // The `key` changes with the cause, so the alert is mounted afresh and a dismissal of the one
  // offer doesn't carry over to the other.
  return (
    <div className="Home__NewProfileV2__MessageAlert">
      <MessageAlert
        key={String(isLeft)}
        className="Home__NewProfileV2__Message"
        allowDismiss={isLeft}
        onDismiss={() => forgetCreation(key)}
      >
        {t(isLeft ? 'vyx.admin.TrialStart.LeftHalfway' : 'vyx.admin.TrialStart.NothingYet')}
        <Button size="small" clickHandler={() => navigate('/start')}>
          {t(isLeft ? 'vyx.admin.TrialStart.GoOn' : 'vyx.admin.TrialStart.Offer')}
        </Button>
      </MessageAlert>
    </div>
  );
}
