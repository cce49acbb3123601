import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/Button';
import { MessageAlert } from '~/shell/ui/MessageAlert';
import { ProgressBar } from '~/shell/ui/ProgressBar';
import { STAGE_NAMES } from '../creation/stageNames';
import type { useCreation } from '../creation/useCreation';

interface TrialCreationProps {
  creation: ReturnType<typeof useCreation>;
  onGoOn: () => void;
}

/** How far the new environment is, or where its creation has stopped. */
export function TrialCreation({ creation, onGoOn }: TrialCreationProps) {
  const t = useTranslate();
  const { status, step, progress } = creation;
  const at = step ? [t(STAGE_NAMES[step.stage]), step.subject].filter(Boolean).join(': ') : '';
  return (
    <div className="TrialStart__Creation">
      <ProgressBar percent={`${progress * 100}%`} />
      {status === 'stopped' ? (
        <MessageAlert type="danger">
          <p>{fillPlaceholders(t('vyx.admin.TrialStart.StoppedAt'), { step: at })}</p>
          <Button size="2" clickHandler={onGoOn}>
            {t('vyx.all.tryagain')}
          </Button>
        </MessageAlert>
      ) : (
        <p>{at}</p>
      )}
    </div>
  );
}
