import { useState } from 'react';
import { accountRequest } from '~/core/session/accountRequest';
import { signOutCount } from '~/core/session/logout';
import { selectIdentity } from '~/core/store/auth';
import { mergeEntityResult } from '~/core/store/entities';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { isEmailAddress } from '~/core/texts/emailAddress';
import { useTranslate } from '~/core/translation/translate';
import { selectUser, type UserRecord, userAddress } from '~/core/user/user';
import { useSubmit } from '~/shell/ui/behaviour/useSubmit';
import { SubmitButton } from '~/shell/ui/buttons/SubmitButton';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { InputText } from '~/shell/ui/inputs/InputText';
import './BlockProfile.css';
import { useMoveOn } from './wantedRoute';

/** Saves the e-mail address. Resolves with false if the service refuses it. */
const confirmUserEmail =
  (email: string): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const signOuts = signOutCount();
    const address = userAddress(customerId, userId);
    // Asks the service for the person's language if the person's record has not loaded yet, as after a
    // reload.
    const language_id =
      selectUser(getState()).languageId ??
      (await dispatch(accountRequest<{ result?: UserRecord }>({ url: address }))).result?.language_id;
    const url = `${address}/confirmEmail`;
    const data = { email, language_id };
    const { result } = await dispatch(accountRequest<{ result?: unknown }>({ url, method: 'put', data }));
    // The person may have signed out while the request ran, and somebody else may have signed in.
    if (result && signOutCount() === signOuts)
      dispatch(mergeEntityResult('user', { email, isEmailConfirmed: true }));
    return Boolean(result);
  };

/** Asks for the e-mail address of people who have none, if their company requires one. */
export function BlockConfirmEmail() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const moveOn = useMoveOn();
  const stored = useAppSelector((state) => selectUser(state).email);
  const [entered, setEntered] = useState<string>();
  const email = entered ?? stored ?? '';

  const { isBusy, error, submit } = useSubmit(async () => {
    const address = email.trim();
    if (!isEmailAddress(address)) throw new Error(t('vyx.profile.wrongemail'));
    if (!(await dispatch(confirmUserEmail(address)))) throw new Error(t('vyx.profile.emailnotconfirmed'));
    moveOn('/signedin');
  });

  return (
    <div className="Block BlockConfirmEmail">
      <h1>{t('vyx.profile.confirmemail')}</h1>
      <p>{t('vyx.profile.whyemail')}</p>
      <form onSubmit={submit} noValidate>
        <InputText
          id="email"
          type="email"
          autoComplete="email"
          label={t('vyx.admin.AutoRegister.Email')}
          value={email}
          onChange={({ target }) => setEntered(target.value)}
        />
        {error && <MessageAlert type="danger">{error}</MessageAlert>}
        <SubmitButton isBusy={isBusy}>{t('vyx.all.confirm')}</SubmitButton>
      </form>
    </div>
  );
}
