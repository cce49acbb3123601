import { useState } from 'react';
import { handOffSignInKey } from '~/core/session/handOffSignInKey';
import { useAppDispatch } from '~/core/store/store';
import { getLoginText } from '~/core/translation/loginText';
import { Button } from '~/shell/ui/Button';
import { MessageAlert } from '~/shell/ui/MessageAlert';
import { Spinner } from '~/shell/ui/Spinner';
import type { SignInPlatform } from '../platforms';
import { signInWith } from '../signInWith';
import type { StepProps } from '../steps';
import { PopupClosed } from './popup';
import { PROVIDERS } from './providers';
import './ProviderButtons.css';

/** The accounts of others with which a company's people may sign in. */
export function ProviderButtons({ instance, goTo }: Pick<StepProps, 'instance' | 'goTo'>) {
  const { customerId, platforms = [], redirectUri } = instance;
  const dispatch = useAppDispatch();
  const [busy, setBusy] = useState<string>();
  const [error, setError] = useState<string>();

  async function signIn(platform: SignInPlatform) {
    if (busy) return;
    setBusy(platform.platform_id);
    setError(undefined);
    try {
      const result = await PROVIDERS[platform.platform_id]?.ask(platform, customerId);
      if (result && 'key' in result) handOffSignInKey(result.key, redirectUri);
      else if (result) await dispatch(signInWith(result.proof, { instance, goTo }));
    } catch (failure) {
      if (!(failure instanceof PopupClosed)) {
        console.error('Erro na autenticação:', failure);
        setError(getLoginText(customerId, 'Conta-externa-nao-entrou'));
      }
    }
    setBusy(undefined);
  }

  const offered = Object.entries(PROVIDERS).flatMap(([id, provider]) => {
    const platform = platforms.find(({ platform_id }) => platform_id === id);
    return platform && provider.isOffered(platform, customerId) ? [{ platform, provider }] : [];
  });
  if (!offered.length) return null;
  return (
    <div className="ProviderButtons">
      {error && <MessageAlert type="danger">{error}</MessageAlert>}
      {offered.map(({ platform, provider }) => (
        <Button
          key={platform.platform_id}
          type="2"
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
      ))}
    </div>
  );
}
