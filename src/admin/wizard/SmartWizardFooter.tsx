import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';

interface SmartWizardFooterProps {
  /** creates the environment instead of leading on */
  isLast?: boolean;
  canGoOn: boolean;
  onBack: () => void;
  /** has other tracks proposed */
  onRedo?: () => void;
  onGoOn: () => void;
}

export function SmartWizardFooter({ isLast, canGoOn, onBack, onRedo, onGoOn }: SmartWizardFooterProps) {
  const t = useTranslate();
  return (
    <div
      className="SmartWizardFooter"
      // A double click on the way to the last step would create it unread.
      onClickCapture={(event) => event.detail > 1 && event.stopPropagation()}
    >
      <Button type="2" clickHandler={onBack}>
        {t('vyx.admin.SmartWizardFooter.GoBack')}
      </Button>
      {onRedo && (
        <Button type="2" disabled={!canGoOn} clickHandler={onRedo}>
          {t('vyx.admin.SmartWizardFooter.RedoSuggestions')}
        </Button>
      )}
      <Button disabled={!canGoOn} clickHandler={onGoOn}>
        {t(`vyx.admin.SmartWizardFooter.${isLast ? 'Create' : 'Advance'}`)}
      </Button>
    </div>
  );
}
