/*
 * Sends a typed code to the service and shows a spinner, an error or nothing, depending on the
 * answer. TwoFactorInput hands the complete code to `check`, which clears the old error first. The
 * next typed digit also clears the error.
 */
import { useState } from 'react';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { isRefused, verifyTotpCode, type Waiting } from './requests';
import { TwoFactorInput } from './TwoFactorInput';

interface CodeCheckProps {
  waiting: Waiting;
  authType: 'register' | 'challenge';
  label: string;
  onPassed: () => void;
}

/** Checks the code of an authenticator app as soon as all six digits are typed. */
export function CodeCheck({ waiting, authType, label, onPassed }: CodeCheckProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const [isFetching, setIsFetching] = useState(false);
  const [error, setError] = useState('');

  async function check(code: string) {
    setIsFetching(true);
    setError('');
    const wrong = t('vyx.admin.LoginFormMultiFactorAuthentication.ErrorOnValidateNumber');
    try {
      // Returns before `isFetching` is reset, so the spinner stays until the caller replaces this
      // component.
      if (await dispatch(verifyTotpCode(waiting, authType, code))) return onPassed();
      setError(wrong);
    } catch (failure) {
      // A 4xx answer reads the same as a wrong code, while other failures show their own message.
      setError(isRefused(failure) ? wrong : (failure as Error).message);
    }
    setIsFetching(false);
  }

  return (
    <>
      <TwoFactorInput
        label={label}
        hasError={error !== ''}
        isFetching={isFetching}
        onSubmit={check}
        onVerificationCodeChange={() => setError('')}
      />
      {error && <MessageAlert type="danger">{error}</MessageAlert>}
    </>
  );
}
