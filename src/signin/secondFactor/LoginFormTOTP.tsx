/*
 * Asks the service whether the person has already set up an authenticator app and shows the
 * matching view. While the answer is pending there is a spinner, and a failed request can be
 * repeated. Views change through `show`, which passes the next name to `goTo`; the chosen view
 * comes back as a prop and isn't state of this component.
 */
import type { ComponentType } from 'react';
import { useRequest } from '~/core/requests/useRequest';
import { useTranslate } from '~/core/translation/translate';
import { useVisitorLabels } from '~/core/translation/useVisitorLabels';
import { Spinner } from '~/shell/ui/display/Spinner';
import { FailedRequest } from '../FailedRequest';
import { focusFirstField } from '../focusFirstField';
import { StepTitle } from '../StepTitle';
import type { StepProps, StepWays } from '../steps';
import { BackLink } from './BackLink';
import { EnrolmentView } from './EnrolmentView';
import { HelpView, RequestSentView } from './HelpView';
import { IntroductionView } from './IntroductionView';
import { checkUserHasTotpQrCode, type Waiting } from './requests';
import { VerifyView } from './VerifyView';
import './LoginFormTOTP.css';

type TotpView = 'verify' | 'introduction' | 'qrcode' | 'help' | 'requestSent';

/**
 * The views import this as a type, so their imports of this module vanish at run time and cause no
 * cycle.
 */
export interface TotpViewProps extends Omit<StepWays, 'goTo'> {
  waiting: Waiting;
  /** name of the authenticator app that the company has chosen */
  app: string;
  show: (view: TotpView) => void;
}

/**
 * The `Record` makes the compiler demand a component for each name added to `TotpView`.
 */
const VIEWS: Record<TotpView, ComponentType<TotpViewProps>> = {
  verify: VerifyView,
  introduction: IntroductionView,
  qrcode: EnrolmentView,
  help: HelpView,
  requestSent: RequestSentView,
};

/** Second factor by authenticator app, which people set up at their first sign-in. */
export function LoginFormTOTP({ person, view: chosen, goTo, ...ways }: StepProps) {
  const t = useTranslate();
  const waiting = person as Waiting;
  const { data: isEnrolled, error, loadAgain } = useRequest(checkUserHasTotpQrCode(waiting), '');
  useVisitorLabels(person.customerId);

  if (error) {
    return (
      <div className="LoginFormTOTP" ref={focusFirstField}>
        <div>
          <StepTitle>{t('vyx.admin.LoginFormTOTP.IntroductionTitle')}</StepTitle>
          <FailedRequest message={error.message} loadAgain={loadAgain} />
          <BackLink onClick={ways.goBack} />
        </div>
      </div>
    );
  }
  // Compares with undefined because false is a valid answer: it leads to the introduction.
  if (isEnrolled === undefined) return <Spinner />;

  // A chosen view wins over the default: with `isEnrolled` false, no choice gives "introduction",
  // but "qrcode" gives the QR code. The cast isn't checked at run time, so `goTo` must get a name
  // from `VIEWS`.
  const view = (chosen as TotpView | undefined) ?? (isEnrolled ? 'verify' : 'introduction');
  const View = VIEWS[view];
  // The `key` mounts the container anew for each view, so React calls the `ref` again and the
  // focus moves into the new view.
  return (
    <div className="LoginFormTOTP" key={view} ref={focusFirstField}>
      <View
        waiting={waiting}
        app={waiting.challenge.authenticator ?? ''}
        {...ways}
        show={(next) => goTo('totp', undefined, next)}
      />
    </div>
  );
}
