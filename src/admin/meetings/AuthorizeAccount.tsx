/*
 * Lets the owner of a meeting account authorise it in a window of the provider, and notices here
 * when that has happened. `authorize` counts the accounts, fetches the address and opens it;
 * storing that count starts the waiting. `useIsAuthorized` then listens for a report and keeps
 * counting until one of them shows success, and the component changes from the button to a
 * message.
 */
import { useEffect, useState } from 'react';
import { useLocation } from 'react-router';
import { getQuerystringByKey, openWhenKnown } from '~/core/addresses/addresses';
import { isNativeApp } from '~/core/device/nativeShell';
import { useFollowed } from '~/core/jobs/useFollowed';
import { logFailure } from '~/core/log';
import { addNotificationError } from '~/core/notifications/notices';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { hearAuthorized, type MeetingProvider } from '~/core/windows/meetingAccounts';
import type { EditorParam } from '~/data/editorParams';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { ConnectionHeader } from '../connections/ConnectionHeader';
import { useEditorHost } from '../kit/host/editorHost';
import './AuthorizeAccount.css';
import { countAccounts, fetchAuthorizationAddress } from './meetingAccounts';

interface AuthorizeAccountProps {
  provider: MeetingProvider;
  /** address parameter with the id of an account that is authorised already */
  param: EditorParam;
  /** translation keys */
  texts: Record<
    | 'introduction'
    | 'warning'
    | 'authorize'
    | 'afterCompletingIntegration'
    | 'goBack'
    | 'userAlreadyAuthenticated',
    string
  > & { points: string[] };
}

/**
 * Milliseconds between two counts while waiting.
 */
const PAUSE_MS = 3000;

/**
 * Whether the account was authorised: the provider's return page reports it, or there are more accounts than
 * before.
 */
function useIsAuthorized(provider: MeetingProvider, countBefore: number | undefined) {
  const [isTold, setIsTold] = useState(false);
  // Waiting begins when the first count is stored and ends with the report, which also stops the
  // counting.
  const isWaiting = countBefore !== undefined && !isTold;
  // What `hearAuthorized` returns is the effect's cleanup, so the listening ends when the waiting
  // does, when the provider changes or when the component goes.
  useEffect(
    () => (isWaiting ? hearAuthorized(provider, () => setIsTold(true)) : undefined),
    [provider, isWaiting],
  );
  // Counts silently, since it repeats in the background. The default of 0 can never exceed
  // `countBefore`, so nothing counts as authorised before the first result is there.
  const { data = 0 } = useFollowed(
    isWaiting ? countAccounts(provider, { silent: true }) : undefined,
    provider,
    PAUSE_MS,
  );
  // With 2 accounts before, a count of 2 means nothing yet, and 3 means success. The comparison
  // covers the case in which no report arrives.
  return countBefore !== undefined && (isTold || data > countBefore);
}

/**
 * Sends the owner of a meeting account to the provider, to allow the platform to hold classes with that
 * account.
 */
export function AuthorizeAccount({ provider, param, texts }: AuthorizeAccountProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { goBack } = useEditorHost();
  const isKnown = getQuerystringByKey(useLocation(), param) !== null;
  const [isAsking, setIsAsking] = useState(false);
  // Undefined until an address has been found, so it also tells whether the page is waiting for
  // the provider.
  const [countBefore, setCountBefore] = useState<number>();
  const isAuthorized = useIsAuthorized(provider, countBefore);

  async function authorize() {
    setIsAsking(true);
    // Returns undefined so that the callback of `openWhenKnown` ends without an address.
    const refuse = (key: string) => {
      dispatch(addNotificationError(t(key)));
      return undefined;
    };
    try {
      // Browsers let a page open a window only right after a click.
      await openWhenKnown(async (opened) => {
        // In the native app a missing window is no reason to stop.
        if (!opened && !isNativeApp()) return refuse('vyx.admin.UserList.SpyAccessWindow');
        // The count has to be taken before the owner can reach the provider. Taken later, it could
        // include the new account already, and no later count would be greater.
        const count = await dispatch(countAccounts(provider));
        const address = await dispatch(fetchAuthorizationAddress(provider));
        if (!address) return refuse('vyx.admin.connections.NoAuthorization');
        // Set only once there is an address, so a refusal does not leave the page waiting.
        setCountBefore(count);
        return address;
      });
    } catch (error) {
      // The error ends here, so the line below runs and the button can be used again.
      logFailure(error);
    }
    setIsAsking(false);
  }

  const header = <ConnectionHeader icon="video" text={texts.introduction} points={texts.points} />;
  // An account that was authorised before takes precedence: it gets the neutral message and no
  // button to go back.
  if (isKnown || isAuthorized) {
    return (
      <div className="AuthorizeAccount">
        {header}
        <MessageAlert type={isKnown ? 'info' : 'success'}>
          {t(isKnown ? texts.userAlreadyAuthenticated : texts.afterCompletingIntegration)}
        </MessageAlert>
        {!isKnown && <Button clickHandler={goBack}>{t(texts.goBack)}</Button>}
      </div>
    );
  }
  return (
    <div className="AuthorizeAccount">
      {header}
      <MessageAlert type="warning">{t(texts.warning)}</MessageAlert>
      <Button icon="external-link-alt" disabled={isAsking} clickHandler={authorize}>
        {t(texts.authorize)}
      </Button>
      {countBefore !== undefined && (
        <div className="AuthorizeAccount__waiting" role="status">
          <Spinner />
          {t('vyx.admin.connections.FinishAtProvider')}
        </div>
      )}
    </div>
  );
}
