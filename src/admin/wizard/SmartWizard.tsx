/*
 * Leads people through the steps of the wizard and then starts the creation. The draft is shared
 * by the steps, the proposal and the creation, while `stepIn` works out the current step from the
 * address and the draft. Once the creation has a status other than `new`, `CreationProgress`
 * appears over the steps. It can be put away only while the creation is stopped, so that names can
 * be corrected, and `create` then serves for trying again too.
 */
import { useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { logFailure } from '~/core/log';
import { addNotificationError, addNotificationWarning } from '~/core/notifications/notices';
import { useAppDispatch } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { editorQuery } from '~/shell/routes/useEditorRoute';
import { useWayOut } from '~/shell/ui/behaviour/useWayOut';
import { StepGroup } from '~/shell/ui/buttons/StepGroup';
import { useCreation } from '../creation/useCreation';
import { CreationProgress } from './CreationProgress';
import { hasBlankNames } from './proposedTracks';
import './SmartWizard.css';
import { SmartWizardFooter } from './SmartWizardFooter';
import { SmartWizardMainStepsContext } from './SmartWizardMainStepsContext';
import { SmartWizardMainStepsStart } from './SmartWizardMainStepsStart';
import { SmartWizardMainStepsTracks } from './SmartWizardMainStepsTracks';
import { hasContext, STEPS, type StepId, stepIn } from './steps';
import { useProposal } from './useProposal';
import { useWizardDraft } from './useWizardDraft';

/**
 * Creates a whole environment from a short description. The assistant proposes the tracks, and fills them
 * later.
 */
export default function SmartWizard() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { pathname, search } = useLocation();
  const { draft, change, remember, clear } = useWizardDraft();
  const creation = useCreation(draft.smartWizardId, { language: 'PT_BR' });
  // Stays true for a stopped creation, so the description remains locked and no other tracks can
  // be requested after part of the environment may have been made.
  const hasBegun = creation.status !== 'new';
  const step = stepIn(search, draft);
  // The last argument is true only in the tracks step and before the creation has begun.
  const proposal = useProposal(draft, change, step === 'tracks' && !hasBegun);
  // Has an effect only while the creation is stopped; in any other status the progress is shown
  // regardless.
  const [isPutAway, setIsPutAway] = useState(false);

  const labels = STEPS.map(({ label }) => t(label));
  const place = STEPS.findIndex(({ id }) => id === step);
  // All steps share one history entry, so that Back can't lead into a finished wizard.
  const open = (id: StepId) =>
    navigate(pathname + editorQuery('smartWizard', { step: id }), { replace: true });
  // From place 2 this opens the step at place 1. At place 0 there is no earlier entry, so it falls
  // back to `start`.
  const goBack = () => open(STEPS[place - 1]?.id ?? 'start');
  // Inactive in the first step, which has no step before it.
  useWayOut(goBack, { isOpen: step !== 'start' });

  function openByLabel(label: string) {
    // `labels` has the same order as `STEPS`, so a label's index finds its step. An unknown label
    // gives -1 and so leads to the first step. This relies on the translated labels being
    // different from each other.
    const { id } = STEPS[labels.indexOf(label)] ?? STEPS[0];
    if (id !== 'start' && !hasContext(draft))
      dispatch(addNotificationWarning(t('vyx.admin.SmartWizard.DescribeFirst')));
    else open(id);
  }
  // Both the creation and the draft have to go, because the creation is tied to the
  // `smartWizardId` in the draft.
  function forget() {
    creation.forget();
    clear();
  }
  // `isCorrected` is set when people edit the tracks below. Only then is a confirmation needed,
  // since a new proposal would cost them their own changes.
  function redo() {
    if (draft.isCorrected)
      dispatch(
        showAlert({ message: t('vyx.admin.SmartWizard.RedoCorrected'), onConfirm: proposal.proposeAnew }),
      );
    else proposal.proposeAnew();
  }
  // Runs for the first start and for each new try. Blank names are refused before anything else
  // changes, so people stay where they are and can fill them in.
  function create() {
    if (hasBlankNames(draft.tracks)) {
      dispatch(addNotificationError(t('vyx.admin.SmartWizardFooter.FillInAllFields')));
      return;
    }
    // Brings the progress back after it was put away. Without this, a creation that stops a second
    // time would stay hidden, and people wouldn't see that it failed.
    setIsPutAway(false);
    remember();
    creation.goOn(draft.tracks).catch(logFailure);
  }

  // Editing tracks also stores the trimmed description that they belong to, together with the mark
  // that `redo` checks.
  return (
    <div className="SmartWizard">
      <StepGroup steps={labels} activeStep={labels[place]} stepWidth="100%" onStepClick={openByLabel} />
      <div className="SmartWizardMain">
        {step === 'start' && (
          <SmartWizardMainStepsStart hasBegun={hasBegun} leaveIt={clear} onGoOn={() => open('context')} />
        )}
        {step === 'context' && (
          <SmartWizardMainStepsContext
            context={draft.context}
            disabled={hasBegun}
            onChange={(context) => change({ context })}
          />
        )}
        {step === 'tracks' && (
          <SmartWizardMainStepsTracks
            tracks={draft.tracks}
            made={creation.made}
            proposal={proposal}
            onChange={(tracks) => change({ tracks, tracksOf: draft.context.trim(), isCorrected: true })}
          />
        )}
      </div>
      {step === 'context' && (
        <SmartWizardFooter canGoOn={hasContext(draft)} onBack={goBack} onGoOn={() => open('tracks')} />
      )}
      {step === 'tracks' && (
        <SmartWizardFooter
          isLast
          canGoOn={proposal.status !== 'loading'}
          onBack={goBack}
          onRedo={hasBegun ? undefined : redo}
          onGoOn={create}
        />
      )}
      {hasBegun && !(isPutAway && creation.status === 'stopped') && (
        <CreationProgress
          creation={creation}
          onTryAgain={create}
          forget={forget}
          onPutAway={() => setIsPutAway(true)}
        />
      )}
    </div>
  );
}
