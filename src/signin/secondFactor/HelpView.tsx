/*
 * Sends a request for permission to the administrators and confirms it in a second view. Before
 * posting, the form loads the existing requests and stops with an error if one of this person is
 * still undecided, so that repeated clicks or visits don't pile up requests. RequestSentView
 * follows after a successful post and leads out through `startAgain`, without a way back to the
 * form.
 */
import { sameId } from '~/core/legacy';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useSubmit } from '~/shell/ui/behaviour/useSubmit';
import { Button } from '~/shell/ui/buttons/Button';
import { SubmitButton } from '~/shell/ui/buttons/SubmitButton';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { StepTitle } from '../StepTitle';
import { BackLink } from './BackLink';
import type { TotpViewProps } from './LoginFormTOTP';
import { loadAuthorizedUserTotp, postAuthorizedUserTotp } from './requests';

/** Asks the administrators for permission to set up another authenticator app, for people who lost theirs. */
export function HelpView({ waiting: { customerId, userId }, show, goBack }: TotpViewProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();

  const { isBusy, error, submit } = useSubmit(async () => {
    // A response without `results` counts as an empty list, so the request is then posted.
    const { results = [] } = await dispatch(loadAuthorizedUserTotp(customerId));
    // `== null` matches null and undefined but not false. For user 7, a request with `approved:
    // null` blocks a new one, while `approved: false` is a decision and lets the person ask again.
    const isUndecided = results.some(({ user_id, approved }) => sameId(user_id, userId) && approved == null);
    if (isUndecided) {
      throw new Error(t('vyx.admin.LoginFormMultiFactorAuthentication.RegistrationRequestAlreadySent'));
    }
    // The service takes a numeric `user_id`, hence the conversion. If the post fails, `show` isn't
    // reached and the form stays with the error.
    await dispatch(postAuthorizedUserTotp(customerId, Number(userId)));
    show('requestSent');
  });

  return (
    <form className="GetHelpAdmin__Container" aria-labelledby="LoginForm__title" onSubmit={submit}>
      <StepTitle>{t('vyx.admin.LoginFormMultiFactorAuthentication.GetHelpAdmin')}</StepTitle>
      <p>{t('vyx.admin.LoginFormMultiFactorAuthentication.GetHelpAdminTextTop')}</p>
      <p>{t('vyx.admin.LoginFormMultiFactorAuthentication.GetHelpAdminTextMiddle')}</p>
      <p>{t('vyx.admin.LoginFormMultiFactorAuthentication.GetHelpAdminTextBottom')}</p>
      {error && <MessageAlert type="danger">{error}</MessageAlert>}
      <SubmitButton isBusy={isBusy}>
        {t('vyx.admin.LoginFormMultiFactorAuthentication.GetHelpAdminSendNotice')}
      </SubmitButton>
      <BackLink onClick={goBack} />
    </form>
  );
}

export function RequestSentView({ startAgain }: TotpViewProps) {
  const t = useTranslate();
  return (
    <div className="RequestSent__Container">
      <StepTitle>{t('vyx.admin.LoginFormMultiFactorAuthentication.RequestSent')}</StepTitle>
      <MessageAlert type="success">
        {t('vyx.admin.LoginFormMultiFactorAuthentication.RequestSentText')}
      </MessageAlert>
      <Button size="small" clickHandler={() => startAgain()}>
        {t('vyx.admin.LoginFormMultiFactorAuthentication.ReturnToLogin')}
      </Button>
    </div>
  );
}
