/*
 * Draws the sign-in page around the steps that do the signing in. The instance found by
 * `useSignInInstance` feeds the rest: its company decides the look, the style sheet, the footer
 * and the privacy banner, and its state decides between a spinner and the form. Parts that belong
 * to one company carry its id as their key, so they start afresh when the company changes.
 */
import { Suspense, useState } from 'react';
import { appConfig } from '~/core/config';
import { isPrivacyBannerDue } from '~/core/privacyPolicy/acceptance';
import { selectPrivacyPolicy } from '~/core/privacyPolicy/privacyPolicy';
import { selectCustomFooter, selectInstanceSettingEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { getLoginText, loginLanguage } from '~/core/translation/loginText';
import { companyRules } from '~/data/companyRules';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { classNames } from '~/shell/ui/display/classNames';
import { Spinner } from '~/shell/ui/display/Spinner';
import { APP_VERSION } from '~/shell/version';
import './LoginForm.css';
import { LoginLogo } from './LoginLogo';
import { SignInSteps } from './SignInSteps';
import { useCompanyLook } from './useCompanyLook';
import { useSignInInstance } from './useSignInInstance';

/**
 * Loaded on demand. The `Suspense` around it has no fallback, so the form can be used while the
 * footer is still on its way.
 */
const HtmlContent = lazyScreen(() => import('~/shell/ui/display/HtmlContent'), 'HtmlContent', {
  isOptional: true,
});
const PrivacyPolicyModal = lazyScreen(() => import('./PrivacyPolicyModal'), 'PrivacyPolicyModal', {
  isOptional: true,
});

interface LoginFormProps {
  /** true on the company's own sign-in page, outside the application */
  isOwnPage?: boolean;
}

export function LoginForm({ isOwnPage }: LoginFormProps) {
  const instance = useSignInInstance();
  const { customerId, isLoading, failure } = instance;
  // Needs both the company's own page and a rule with a `signInPage` for that company. On the
  // application's page it is falsy, even for a company that has such a rule.
  const hasOwnForm = isOwnPage && companyRules[customerId]?.signInPage !== undefined;
  const { isPending, logo, picture } = useCompanyLook(instance);
  const footer = useAppSelector(selectCustomFooter);
  const policy = useAppSelector(selectPrivacyPolicy);
  // The page makes room for the chat only if the instance has the setting enabled and the
  // configuration has a support chat. The result may be an object, so use it only as a condition.
  const hasChat =
    useAppSelector((state) => selectInstanceSettingEnabled(state, 'support_chat_token_riridoVid')) &&
    appConfig().supportChat;

  // The picture's address goes through `JSON.stringify` to get quotes and escapes, since a space
  // or a bracket in it would otherwise break the `url()`. A failed lookup leaves out the company's
  // styles but still draws the steps, which receive the failure with the instance.
  return (
    <main
      className={classNames(
        'LoginForm',
        isPending && 'LoginForm--undressed',
        picture && 'LoginForm--ownPicture',
        !customerId && !isLoading && 'LoginForm--atStart',
        hasChat && 'LoginForm--withChat',
      )}
      lang={loginLanguage()}
      style={picture ? { backgroundImage: `url(${JSON.stringify(picture)})` } : undefined}
    >
      {customerId && !isLoading && !failure && <CompanyStyles key={customerId} customerId={customerId} />}
      <div className="LoginForm__panel">
        <LoginLogo address={logo} />
        {/* A company's own sign-in page shows its form without waiting, because it always belongs to the same
            company. */}
        {isLoading && !hasOwnForm ? (
          <div className="LoginForm__waiting">
            <Spinner />
            {customerId && <p>{getLoginText('', 'Procurando-empresa')}</p>}
          </div>
        ) : (
          <SignInSteps key={customerId} instance={instance} hasOwnForm={hasOwnForm} />
        )}
        <div className="LoginForm__customFooter">
          <Suspense>
            {customerId && footer && (
              <div className="Footer__container">
                <div className="Footer">
                  <HtmlContent className="Footer__col2" html={footer} />
                </div>
              </div>
            )}
          </Suspense>
        </div>
        <div className="LoginForm__version">{APP_VERSION}</div>
      </div>
      <Suspense>
        {customerId && policy.status && isPrivacyBannerDue(policy.time_to_show_banner) && (
          <PrivacyPolicyModal key={customerId} policy={policy} customerId={customerId} />
        )}
      </Suspense>
    </main>
  );
}

/** The company's own style sheet for the sign-in page. The time in its address bypasses the cache. */
function CompanyStyles({ customerId }: { customerId: string }) {
  // `Date.now` is passed as an initializer and runs once per mount. Later drawings keep the same
  // address, so the sheet isn't fetched again with each of them.
  const [visit] = useState(Date.now);
  // The id becomes one segment of the path, so it is encoded: a slash in it would otherwise lead
  // to another folder.
  const folder = `${appConfig().s3.BASE_BUCKET_URL}/${encodeURIComponent(customerId)}/custom`;
  return <link rel="stylesheet" href={`${folder}/custom.css?${visit}`} />;
}
