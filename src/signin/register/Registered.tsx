/*
 * Replaces the form after a successful registration. It tells people whether they can sign in or
 * must wait for approval. If the company has set an address to go to afterwards, the page moves
 * there by itself after a short delay, and the button leads there at once.
 */
import { safeAddress } from '~/core/addresses/addresses';
import { signInAddress } from '~/core/addresses/navigation';
import { selectInstanceSetting } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { useTimeout } from '~/core/time/useTimeout';
import { useTranslate } from '~/core/translation/translate';
import { companyRules } from '~/data/companyRules';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';

/** Confirms the registration and tells people what comes next. */
export function Registered({ customerId, isKnown }: { customerId: string; isKnown: boolean }) {
  const t = useTranslate();
  const target = useAppSelector((state) =>
    safeAddress(selectInstanceSetting(state, 'redirect_to_url_after_auto_register')?.value),
  );
  // Matches the condition for `status` in `userToSend`: accounts activated with a token, or of
  // companies that need no approval, are sent as active. Change both together, or the text
  // contradicts the account.
  const isApproved = isKnown || companyRules[customerId]?.registration?.needsNoApproval;
  // Without a target the delay is null, and the callback checks the target itself as well.
  useTimeout(() => target && window.location.assign(target), target ? 2000 : null);
  return (
    <div role="status">
      <FriendlyWarningMessage
        title={t('vyx.admin.AutoRegister.Done')}
        description={t(
          isApproved ? 'vyx.admin.AutoRegister.SignInByEmail' : 'vyx.admin.AutoRegister.AwaitApproval',
        )}
        actionButton={{
          label: t('vyx.admin.AutoRegister.SignIn'),
          // The company's address takes precedence over the sign-in page, so button and timer lead
          // to the same place.
          onClick: () => window.location.assign(target ?? `/#${signInAddress({ customerId })}`),
        }}
      />
      {target && <p className="Registered__leaving">{t('vyx.admin.all.Loading')}</p>}
    </div>
  );
}
