import { use } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/Button';
import { RestartEnvironment } from '../../RetryMessage';
import { TrackDefault } from '../TrackDefault';
import { TrackMessage } from '../TrackMessage';
import type { TrackViewProps } from '../trackViews';

/**
 * For a page that asks for no modules, perhaps since its files are missing, and without a network: nobody is kept from
 * learning, also from what is on the device.
 */
export function ModulesInstead(props: TrackViewProps) {
  const t = useTranslate();
  return (
    <>
      <TrackMessage icon="map" text={t('vyx.trackmap.silent')}>
        <Button type="2" clickHandler={use(RestartEnvironment)}>
          {t('vyx.all.tryagain')}
        </Button>
      </TrackMessage>
      <TrackDefault {...props} />
    </>
  );
}
