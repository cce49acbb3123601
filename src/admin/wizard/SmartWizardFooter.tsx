import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';

interface SmartWizardFooterProps {
  /** true if the main button creates the environment */
  isLast?: boolean;
  canGoOn: boolean;
  onBack: () => void;
  /** asks the assistant for other tracks */
  onRedo?: () => void;
  onGoOn: () => void;
}

export function SmartWizardFooter({ isLast, canGoOn, onBack, onRedo, onGoOn }: SmartWizardFooterProps) {
  const t = useTranslate();
  return (
    <div
      className="SmartWizardFooter"
      // The second half of a double click could create the environment before people have read the last step.
      onClickCapture={(event) => event.detail > 1 && event.stopPropagation()}
    >
      <Button look="outlined" clickHandler={onBack}>
        {t('vyx.admin.SmartWizardFooter.GoBack')}
      </Button>
      {onRedo && (
        <Button look="outlined" disabled={!canGoOn} clickHandler={onRedo}>
          {t('vyx.admin.SmartWizardFooter.RedoSuggestions')}
        </Button>
      )}
      <Button disabled={!canGoOn} clickHandler={onGoOn}>
        {t(`vyx.admin.SmartWizardFooter.${isLast ? 'Create' : 'Advance'}`)}
      </Button>
    </div>
  );
}
