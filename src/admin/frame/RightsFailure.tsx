import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import './RightsFailure.css';

/** Shown when the administrator's rights could not be loaded, without which no screen can open. */
export function RightsFailure({ onRetry }: { onRetry: () => void }) {
  const t = useTranslate();
  return (
    <div className="RightsFailure" role="alert">
      <span>{t('vyx.admin.editorModal.RightsNotLoaded')}</span>
      <Button size="small" look="outlined" clickHandler={onRetry}>
        {t('vyx.all.tryagain')}
      </Button>
    </div>
  );
}
