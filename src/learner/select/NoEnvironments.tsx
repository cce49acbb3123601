/*
 * Shows a translated message with a map icon and nests the setup offer in `ForAdministrators`, so
 * the message text does not depend on that wrapper.
 */
import { useTranslate } from '~/core/translation/translate';
import { SetupOffer } from '~/shell/adminParts';
import { ForAdministrators } from '~/shell/ForAdministrators';
import { TrackMessage } from '../track/TrackMessage';

/** Stands where people's environments would be. */
export function NoEnvironments() {
  const t = useTranslate();
  return (
    <TrackMessage icon="map" text={t('vyx.ui.noenvironments')}>
      <ForAdministrators>
        <SetupOffer />
      </ForAdministrators>
    </TrackMessage>
  );
}
