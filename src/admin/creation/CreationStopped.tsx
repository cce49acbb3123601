import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';

interface CreationStoppedProps {
  /** name of the failed step, as people know it */
  step: string;
  onGoOn: () => void;
}

/** Names the step at which the creation of an environment has failed, with a button to continue. */
export function CreationStopped({ step, onGoOn }: CreationStoppedProps) {
  const t = useTranslate();
  return (
    <MessageAlert type="danger" isAnswer>
      <p>{fillPlaceholders(t('vyx.admin.TrialStart.StoppedAt'), { step })}</p>
      <Button size="small" clickHandler={onGoOn}>
        {t('vyx.all.tryagain')}
      </Button>
    </MessageAlert>
  );
}
