import { useLocation, useNavigate } from 'react-router';
import { isJobRunning, useTrainingJobs } from '~/core/jobs/useTrainingJobs';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { setRenderConfetti } from '~/core/store/ui';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { editorQuery } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { CreationStopped } from '../creation/CreationStopped';
import type { CreationStep } from '../creation/creationStep';
import { STAGE_NAMES, tellStep } from '../creation/stageNames';
import type { useCreation } from '../creation/useCreation';
import { useEditorHost } from '../kit/host/editorHost';
import { screenInUse } from '../screensV2';
import './CreationProgress.css';
import { ProgressCard, WayOnCard } from './ProgressCard';

const STAGES = Object.entries(STAGE_NAMES) as [CreationStep['stage'], string][];

interface CreationProgressProps {
  creation: ReturnType<typeof useCreation>;
  onTryAgain: () => void;
  /** removes what people have entered in the wizard, so that it starts again */
  forget: () => void;
  /** goes back to the names of tracks and modules, so that people can correct what failed */
  onPutAway: () => void;
}

/**
 * Shows which steps of creating an environment are done, and then how far the assistant is with filling its
 * modules.
 */
export function CreationProgress({ creation, onTryAgain, forget, onPutAway }: CreationProgressProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { pathname } = useLocation();
  const { openInstead } = useEditorHost();
  const list = useAppSelector((state) => screenInUse(state, 'competition/all'));
  const { status, step, competitionId } = creation;
  const isDone = status === 'done';
  const jobs = useTrainingJobs(isDone ? competitionId : 0, true);
  const failed = jobs.filter((job) => job.status === 'FAILED').length;
  const isFilled = jobs.length > 0 && !jobs.some(isJobRunning);

  const cards = STAGES.map(([stage, title]) => {
    const isCurrent = step?.stage === stage;
    const hasFailed = isCurrent && status === 'stopped';
    const state = creation.isThrough(stage) ? 'completed' : hasFailed ? 'failed' : 'in_progress';
    const isCreating = isCurrent && status === 'running';
    return { title, state, isCurrent, isCreating, subject: step?.subject } as const;
  });
  const filling = {
    title: 'vyx.admin.SmartWizardFooter.CreatingImagesAndTraining',
    state: isFilled ? (failed ? 'failed' : 'completed') : 'in_progress',
    isCurrent: isDone && !isFilled,
  } as const;
  const openList = () => openInstead(pathname + editorQuery(list));
  function leave(go: () => void) {
    forget();
    go();
  }
  const closings = {
    // While an environment is being created, the dialog can't be closed, because people could start a second
    // creation in the wizard behind it.
    running: undefined,
    stopped: onPutAway,
    done: () => leave(openList),
    new: undefined,
  };
  return (
    <Modal
      medium
      disableClickOutside
      customClass="SmartWizard__Loading_Modal"
      title="ZENU"
      onClickOutside={closings[status]}
    >
      <ol className="SmartWizard__Loading_Steps">
        {[...cards, filling].map(({ title, ...card }, place) => (
          <ProgressCard key={title} number={place + 1} title={t(title)} {...card} />
        ))}
        <WayOnCard
          title={t('vyx.admin.SmartWizard.OpenEnvironment')}
          disabled={!isDone}
          onClick={() =>
            leave(() => {
              dispatch(setRenderConfetti(true));
              navigate(`/menu/${competitionId}`, { replace: true });
            })
          }
        />
      </ol>
      {/* Tells screen readers that the environment can be opened. */}
      <p role="status" className="visually-hidden">
        {isDone && t('vyx.admin.SmartWizard.OpenEnvironment')}
      </p>
      <div
        className="SmartWizard__Loading_Messages"
        // The second half of a double click on "Try again" could press a button that has just appeared.
        onClickCapture={(event) => event.detail > 1 && event.stopPropagation()}
      >
        {status === 'stopped' && <CreationStopped step={tellStep(t, step)} onGoOn={onTryAgain} />}
        {failed > 0 && (
          <MessageAlert type="warning">
            {fillPlaceholders(t('vyx.admin.SmartWizard.NotFilled'), { count: failed })}
          </MessageAlert>
        )}
        {!isFilled && status !== 'stopped' && (
          <MessageAlert>{t('vyx.admin.SmartWizardFooter.FinishingCreationZenu')}</MessageAlert>
        )}
        {status === 'running' && (
          // Leaving is safe: if the wizard is opened again, it shows this running creation instead of
          // starting a second one.
          <Button look="plain" clickHandler={openList}>
            {t('vyx.admin.TrialStart.InBackground')}
          </Button>
        )}
      </div>
    </Modal>
  );
}
