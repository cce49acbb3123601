import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/Button';
import './RightsFailure.css';

/** Without knowing what somebody may do, nothing can be offered or refused; asking again may help. */
export function RightsFailure({ onRetry }: { onRetry: () => void }) {
  const t = useTranslate();
  return (
    <div className="RightsFailure" role="alert">
      <span>{t('vyx.admin.editorModal.RightsNotLoaded')}</span>
      <Button size="2" type="2" clickHandler={onRetry}>
        {t('vyx.all.tryagain')}
      </Button>
    </div>
  );
}
