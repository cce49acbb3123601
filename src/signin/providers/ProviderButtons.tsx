/*
 * Lets visitors sign in through the outside providers that their company offers, or try again if
 * the list of providers could not be loaded. A click, or the automatic start on mounting, runs
 * `signIn`, which gets a result from `PROVIDERS` through `prove`. It then passes a finished key to
 * `enter`, or a proof to `signInWith`. The `busy` state locks the buttons during an attempt, and a
 * failure in these steps ends as a message above them.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { addNotificationSuccess } from '~/core/notifications/notices';
import { useAppDispatch } from '~/core/store/store';
import { getLoginText } from '~/core/translation/loginText';
import { translateAsync, useTranslate } from '~/core/translation/translate';
import { useVisitorLabels } from '~/core/translation/useVisitorLabels';
import { Button } from '~/shell/ui/buttons/Button';
import { Help } from '~/shell/ui/dialogs/Help';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { FailedRequest } from '../FailedRequest';
import { findPlatform, loadInstanceAuthTypes, type SignInPlatform } from '../platforms';
import { signInWith } from '../signInWith';
import type { StepProps, StepWays } from '../steps';
import { stopPopup } from './popup';
import { PROVIDERS, TurnedBack } from './providers';
import './ProviderButtons.css';

interface ProviderButtonsProps extends Pick<StepProps, 'instance'>, StepWays {
  /** opens the company's own sign-in page without a click */
  startsOwnSignIn: boolean;
}

/** Buttons to sign in with an account of another provider. */
export function ProviderButtons(props: ProviderButtonsProps) {
  const { customerId } = props.instance;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  // The prop only counts for the first render; after that, the list changes only through
  // `loadAgain`.
  const [platforms, setPlatforms] = useState(props.instance.platforms);
  useVisitorLabels(customerId);

  // An empty list is truthy, so a company without providers shows no buttons and no error. Only
  // undefined, which means that loading failed, leads to the retry.
  if (platforms) return <KnownProviders {...props} platforms={platforms} />;
  return (
    <div className="ProviderButtons">
      <FailedRequest
        message={t('vyx.ui.signin.providers.unknown')}
        loadAgain={async () => setPlatforms(await dispatch(loadInstanceAuthTypes(customerId)))}
      />
    </div>
  );
}

/**
 * Mounts only once the list is known, so its mount effect can find the company's own sign-in page
 * even if the list came from a retry.
 */
function KnownProviders(props: ProviderButtonsProps & { platforms: SignInPlatform[] }) {
  const { instance, platforms, goTo, enter, startsOwnSignIn } = props;
  const { customerId, redirectUri } = instance;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const [busy, setBusy] = useState<string>();
  const [error, setError] = useState<string>();

  // Nothing may be awaited between the click and the provider's `signIn`, because browsers open
  // popups only as a direct result of the click.
  async function prove(platform: SignInPlatform) {
    const { signIn, failure = 'vyx.admin.Auth.LoginSamlError' } = PROVIDERS[platform.platform_id]!;
    try {
      // A closed popup frees the buttons while this promise stays pending, since a response can
      // still arrive. If another popup is then opened, the wait is aborted and the promise never
      // settles, so the older attempt cannot reset the newer one's `busy`.
      return await signIn(platform, customerId, () => setBusy(undefined));
    } catch (reason) {
      // Resolves to undefined, so `signIn` takes neither branch and shows no message.
      if (reason instanceof TurnedBack) return;
      console.error('Erro na autenticação:', reason);
      throw new Error(await dispatch(translateAsync(failure)));
    }
  }

  async function signIn(platform: SignInPlatform) {
    if (busy) return;
    setBusy(platform.platform_id);
    setError(undefined);
    try {
      const result = await prove(platform);
      // Locks the buttons again, because `onClosed` may have unlocked them before the response
      // came, and `enter` or `signInWith` still has to finish.
      setBusy(platform.platform_id);
      if (result && 'key' in result) {
        const { success } = PROVIDERS[platform.platform_id]!;
        if (success) dispatch(addNotificationSuccess(t(success)));
        await enter(result.key, redirectUri);
      } else if (result) await dispatch(signInWith(result.proof, { instance, goTo, enter }));
    } catch (failure) {
      setError((failure as Error).message);
    }
    setBusy(undefined);
  }

  const startOwnSignIn = useEffectEvent(() => {
    const own = findPlatform(platforms, 'custom_login_url');
    if (startsOwnSignIn && own) signIn(own);
  });
  useEffect(() => {
    startOwnSignIn();
    // Leaving the form closes an open popup and ignores its response, so a late answer cannot sign
    // anyone in.
    return stopPopup;
  }, []);

  // The order comes from `PROVIDERS`, not from the service: a list of `azure_ad`, `google` still
  // shows Google first. A platform without an entry there, such as `active_directory`, gets no
  // button.
  const offered = Object.entries(PROVIDERS).flatMap(([id, provider]) => {
    const platform = platforms.find(({ platform_id }) => platform_id === id);
    return platform && provider.isOffered(platform, customerId) ? [{ platform, provider }] : [];
  });
  if (!offered.length) return null;
  return (
    <div className="ProviderButtons">
      {error && <MessageAlert type="danger">{error}</MessageAlert>}
      {offered.map(({ platform, provider }) => (
        <div key={platform.platform_id} className="ProviderButtons__row">
          <Button
            look="outlined"
            grow="true"
            icon={provider.icon}
            customClass={provider.className}
            disabled={Boolean(busy)}
            clickHandler={() => signIn(platform)}
          >
            {busy === platform.platform_id ? (
              <Spinner />
            ) : (
              getLoginText(provider.isOwnText ? customerId : '', provider.text)
            )}
          </Button>
          {provider.hint && (
            <Help title={t('vyx.admin.ManageRecertificationList.Attention')}>{t(provider.hint)}</Help>
          )}
        </div>
      ))}
    </div>
  );
}
