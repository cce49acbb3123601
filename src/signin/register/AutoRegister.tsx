/*
 * Loads what a company's registration form needs, for the `customerId` and optional `token` in the
 * page's address, and decides what people see. Until the data arrives there is a spinner, or a
 * warning with a button for another try. Data with a `stop` text leads to that message instead of
 * the form. Otherwise the form appears, and once it reports success through `onSaved`, the
 * confirmation takes its place.
 */
import { useCallback, useEffect, useState } from 'react';
import { useParams } from 'react-router';
import { signInAddress } from '~/core/addresses/navigation';
import { appConfig } from '~/core/config';
import { selectInstanceLogos } from '~/core/instance/selectors';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { loginLanguage } from '~/core/translation/loginText';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { Spinner } from '~/shell/ui/display/Spinner';
import './AutoRegister.css';
import { Registered } from './Registered';
import { RegistrationFields } from './RegistrationFields';
import { fetchRegistrationData, type RegistrationData } from './registrationData';

/** Page on which people register themselves, or activate an account with a token. */
export function AutoRegister() {
  const { customerId = '', token } = useParams();
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { logoInstance } = useAppSelector(selectInstanceLogos);
  const [data, setData] = useState<RegistrationData>();
  const [hasFailed, setHasFailed] = useState(false);
  const [isSaved, setIsSaved] = useState(false);

  // Clears the failure first, so that another try shows the spinner again instead of the old
  // warning. The braces matter too: the function returns nothing, whereas an effect that returned
  // the promise would hand React an invalid cleanup.
  const load = useCallback(() => {
    setHasFailed(false);
    dispatch(fetchRegistrationData(customerId, token)).then(setData, () => setHasFailed(true));
  }, [dispatch, customerId, token]);
  // Loads on the first render, and again when `customerId` or `token` changes, because `load` is
  // then a new function.
  useEffect(load, [load]);

  // The id comes from the address of the page, so it is encoded to remain one path segment: `a/b`
  // becomes `a%2Fb`.
  const styles = `${appConfig().s3.BASE_BUCKET_URL}/${encodeURIComponent(customerId)}/custom/custom-vyx.css`;
  const signIn = () => window.location.assign(`/#${signInAddress({ customerId })}`);
  return (
    <main className="AutoRegister" lang={loginLanguage()}>
      <link rel="stylesheet" href={styles} />
      <div className="Block BlockProfile">
        {logoInstance && <img className="AutoRegister__logo" src={logoInstance} alt="" />}
        {isSaved && <Registered customerId={customerId} isKnown={Boolean(token)} />}
        {data?.stop && (
          <FriendlyWarningMessage
            title={t(data.stop)}
            actionButton={{ label: t('vyx.admin.AutoRegister.SignIn'), onClick: signIn }}
          />
        )}
        {!isSaved && data && !data.stop && (
          <RegistrationFields
            data={data}
            {...{ customerId, token, signIn }}
            onSaved={() => setIsSaved(true)}
          />
        )}
        {!data &&
          (hasFailed ? (
            <FriendlyWarningMessage
              title={t('vyx.ui.loadfailed')}
              actionButton={{ label: t('vyx.all.tryagain'), onClick: load }}
            />
          ) : (
            <Spinner />
          ))}
        {data && !isSaved && !data.stop && (
          <Button look="plain" size="small" clickHandler={signIn}>
            {t('vyx.admin.AutoRegister.HaveAccount')}
          </Button>
        )}
      </div>
    </main>
  );
}
