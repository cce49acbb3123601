import { useTranslate } from '~/core/translation/translate';
import { TrackMessage } from '../track/TrackMessage';

/** Replaces a page that the company has not set up. */
export function UnavailablePage() {
  return <TrackMessage icon="comments" text={useTranslate()('vyx.externalapp.unavailable')} />;
}
