import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/Button';
import { TrackMessage } from './TrackMessage';

export function TracksFailed({ onRetry }: { onRetry: () => void }) {
  const t = useTranslate();
  return (
    <TrackMessage icon="cloud" text={t('vyx.track.loaderror')}>
      <Button clickHandler={onRetry}>{t('vyx.all.tryagain')}</Button>
    </TrackMessage>
  );
}
