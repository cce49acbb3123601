import { use } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { EmptyState } from '../../layout/EmptyState';
import { RestartEnvironment } from '../../RetryMessage';
import { TrackDefault } from '../TrackDefault';
import type { TrackViewProps } from '../trackViews';

/**
 * Lists the modules if a track's map fails to load or there is no network, so that learners can continue with
 * what the device has.
 */
export function ModulesInstead(props: TrackViewProps) {
  const t = useTranslate();
  return (
    <>
      <EmptyState icon="map" text={t('vyx.trackmap.silent')}>
        <Button look="outlined" clickHandler={use(RestartEnvironment)}>
          {t('vyx.all.tryagain')}
        </Button>
      </EmptyState>
      <TrackDefault {...props} />
    </>
  );
}
