/*
 * Fills the track page's panel with a loading error and passes the error itself on to
 * `RetryMessage`.
 */
import { useTranslate } from '~/core/translation/translate';
import { RetryMessage } from '../RetryMessage';
import './TrackDefault.css';

export function TracksFailed({ error }: { error: unknown }) {
  const t = useTranslate();
  return (
    <div className="TrackDefault">
      <div className="Panel">
        <RetryMessage text={t('vyx.track.loaderror')} error={error} />
      </div>
    </div>
  );
}
