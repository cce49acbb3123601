import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';

interface CreationStoppedProps {
  /** what could not be made, as people know it */
  step: string;
  onGoOn: () => void;
}

/** Says at what a creation has stopped, and goes on from there. */
export function CreationStopped({ step, onGoOn }: CreationStoppedProps) {
  const t = useTranslate();
  return (
    <MessageAlert type="danger" isAnswer>
      <p>{fillPlaceholders(t('vyx.admin.TrialStart.StoppedAt'), { step })}</p>
      <Button size="2" clickHandler={onGoOn}>
        {t('vyx.all.tryagain')}
      </Button>
    </MessageAlert>
  );
}
