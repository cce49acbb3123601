import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/Button';
import './TrackDefault.css';
import { TrackMessage } from './TrackMessage';

export function TracksFailed({ onRetry }: { onRetry: () => void }) {
  const t = useTranslate();
  return (
    <div className="TrackDefault">
      <div className="Panel">
        <TrackMessage icon="cloud" text={t('vyx.track.loaderror')}>
          <Button clickHandler={onRetry}>{t('vyx.all.tryagain')}</Button>
        </TrackMessage>
      </div>
    </div>
  );
}
