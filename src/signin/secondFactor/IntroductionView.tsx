/*
 * Names the authenticator app to install and links to its page in both app stores. The name in
 * `app` decides which pair of addresses is used, and the text shows that same name. People who
 * have the app continue to the QR code through `show`, and the others can come back to this tab
 * after installing it, because the links open a new one.
 */
import { safeAddress } from '~/core/addresses/addresses';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Icon, type IconName } from '~/shell/ui/display/Icon';
import { StepTitle } from '../StepTitle';
import { BackLink } from './BackLink';
import type { TotpViewProps } from './LoginFormTOTP';

/**
 * Both prefixes end where the app's identifier follows: a package name for Google Play, a number
 * for the App Store.
 */
const PLAY_STORE = 'https://play.google.com/store/apps/details?id=';
const APP_STORE = 'https://apps.apple.com/app/id';

const STORE_PAGES = {
  google: { play: `${PLAY_STORE}com.google.android.apps.authenticator2`, apple: `${APP_STORE}388497605` },
  microsoft: { play: `${PLAY_STORE}com.azure.authenticator`, apple: `${APP_STORE}983156458` },
};

interface StoreLinkProps {
  address: string;
  className: string;
  icon: IconName;
  text: string;
  store: string;
}

/**
 * `noopener` keeps the store page from reaching this window through `window.opener`.
 */
const StoreLink = ({ address, className, icon, text, store }: StoreLinkProps) => (
  <a className={className} href={safeAddress(address)} target="_blank" rel="noopener">
    <Icon name={icon} size="lg" />
    <span>
      <small>{text}</small> {store}
    </span>
  </a>
);

/** Tells people without an authenticator app where to get one. */
export function IntroductionView({ app, show, goBack }: TotpViewProps) {
  const t = useTranslate();
  // The search ignores case and accepts the word anywhere, so "GOOGLE" and "Google Authenticator"
  // both give the Google pages. Every other name, also a missing one, falls back to the Microsoft
  // pages.
  const pages = /google/i.test(app) ? STORE_PAGES.google : STORE_PAGES.microsoft;
  return (
    <div className="LoginFormTOTP__IntroductionStep">
      <StepTitle>{t('vyx.admin.LoginFormTOTP.IntroductionTitle')}</StepTitle>
      <p>{t('vyx.admin.LoginFormTOTP.IntroductionDescription')}</p>
      <p>
        {t('vyx.admin.LoginFormTOTP.IntroductionDescription2')}
        <b>{app}</b>
        {t('vyx.admin.LoginFormTOTP.IntroductionDescription3')}
      </p>
      <div className="LoginFormTOTP__stores">
        <StoreLink
          address={pages.play}
          className="LoginFormTOTP__PlayStore__Button"
          icon={['fab', 'google-play']}
          text={t('vyx.admin.LoginFormTOTP.PlayStoreText')}
          store="Google Play"
        />
        <StoreLink
          address={pages.apple}
          className="LoginFormTOTP__AppleStore__Button"
          icon={['fab', 'apple']}
          text={t('vyx.admin.LoginFormTOTP.AppleStoreText')}
          store="App Store"
        />
      </div>
      <Button size="small" clickHandler={() => show('qrcode')}>
        {t('vyx.admin.LoginFormTOTP.IntroductionIHaveApp')}
      </Button>
      <BackLink onClick={goBack} />
    </div>
  );
}
