import { useTranslate } from '~/core/translation/translate';
import { TrackMessage } from '../track/TrackMessage';

/** In place of a page that nobody has set up here. */
export function UnavailablePage() {
  return <TrackMessage icon="comments" text={useTranslate()('vyx.externalapp.unavailable')} />;
}
