import { type ReactNode, useRef } from 'react';
import { Navigate, useNavigate } from 'react-router';
import { tabStorage } from '~/core/device/storage';
import { storedFileAddress } from '~/core/files/fileAddresses';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { setRenderConfetti } from '~/core/store/ui';
import { useDraft } from '~/core/texts/useDraft';
import { useTranslate } from '~/core/translation/translate';
import { addressOf } from '~/learner/places';
import { useUnsavedWork } from '~/shell/leaving/useUnsavedWork';
import { TryAgain } from '~/shell/loading/TryAgain';
import { useWayOut } from '~/shell/ui/behaviour/useWayOut';
import { Button } from '~/shell/ui/buttons/Button';
import { PageSpinner } from '~/shell/ui/display/PageSpinner';
import type { SiteLook } from '../company/branding';
import type { ProposedTrack } from '../creation/assistant';
import { useCreation } from '../creation/useCreation';
import { firstEnvironment } from './firstEnvironment';
import { isSetupDue } from './isSetupDue';
import { TrialCreation } from './TrialCreation';
import { TrialFirstStep } from './TrialFirstStep';
import { TrialSecondStep } from './TrialSecondStep';
import './TrialStart.css';

const picture = (name: string) => storedFileAddress('_system/trial/images', name);

/**
 * Colours and logo found on the company's website; `undefined` until people have finished the first step,
 * which asks for the website's address.
 */
function useLook() {
  const { text, setText, clear } = useDraft('trial_look', tabStorage);
  return {
    look: text ? (JSON.parse(text) as Partial<SiteLook>) : undefined,
    keepLook: (look: Partial<SiteLook>) => setText(JSON.stringify(look)),
    clearLook: clear,
  };
}

/** Sets up a new company by two questions to its administrator. */
export function TrialStart() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const { look, keepLook, clearLook } = useLook();
  const creation = useCreation('trial', firstEnvironment(look ?? {}));
  const { status } = creation;
  const isBegun = status === 'running' || status === 'stopped';
  // While the environment is being created, don't check whether the company needs one: the environment may
  // already exist, but still has to be finished.
  const setup = useRequest(isBegun ? undefined : isSetupDue(), `${customerId} ${userId}`);
  const work = useUnsavedWork(isBegun);
  const isPutOff = useRef(false);
  const step = look ? 2 : 1;
  useWayOut(clearLook, { isOpen: step === 2 && status === 'new' });

  async function create(tracks?: ProposedTrack[]) {
    const competitionId = await work.waitFor(creation.goOn(tracks));
    if (!competitionId) return;
    if (work.finish() && !isPutOff.current) {
      dispatch(setRenderConfetti(true));
      navigate(addressOf('environment', { competitionId }), { replace: true });
    }
    creation.forget();
    clearLook();
  }

  async function resume() {
    // If somebody has deleted the unfinished environment, its creation can't go on.
    const isGone = creation.competitionId > 0 && (await dispatch(isSetupDue()).catch(() => false));
    if (isGone) creation.forget();
    else await create();
  }

  /**
   * Lets people leave for the home page, which offers to return to the unfinished creation. The new
   * environment is not opened, since it may still be empty.
   */
  function putOff() {
    isPutOff.current = true;
    work.finish();
    navigate(addressOf('home'));
  }

  if (setup.status === 'loading') return <PageSpinner />;
  if (setup.data === false) return <Navigate to="/signedin" replace />;

  let content: ReactNode;
  if (isBegun) content = <TrialCreation creation={creation} onGoOn={resume} />;
  else if (!setup.data)
    content = <TryAgain text={t('vyx.ui.loadfailed')} error={setup.error} onRetry={setup.loadAgain} />;
  else if (step === 1) content = <TrialFirstStep onNext={keepLook} />;
  else content = <TrialSecondStep onPropose={create} onOvertaken={setup.loadAgain} />;
  return (
    <main className="TrialStart">
      <img className="TrialStart__BackgroundImage" src={picture('background_trial.jpg')} alt="" />
      <div
        className="TrialStart__Modal"
        // The second half of a double click could press a button that has just appeared.
        onClickCapture={(event) => event.detail > 1 && event.stopPropagation()}
      >
        <img className="TrialStart__Logo" src={picture('orvane-logo.png')} alt="Orvane" />
        {setup.data && <p className="TrialStart__ActualStep">{step}/2</p>}
        <h1>{t('vyx.admin.TrialStart.TextTitle')}</h1>
        {setup.data && <p>{t('vyx.admin.TrialStart.TextSubtitle')}</p>}
        {content}
        <Button look="plain" clickHandler={putOff}>
          {t(status === 'running' ? 'vyx.admin.TrialStart.InBackground' : 'vyx.admin.TrialStart.Later')}
        </Button>
      </div>
    </main>
  );
}
