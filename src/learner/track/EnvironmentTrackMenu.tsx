import { Suspense } from 'react';
import { selectShowsClassicTrackMenu } from '~/core/environment/menu';
import { useAppSelector } from '~/core/store/store';
import { lazyScreen } from '~/shell/lazyScreen';

const TrackMenuBeside = lazyScreen(() => import('./Track'), 'TrackMenuBeside', { isOptional: true });

/** The track menu beside another section of an environment, where it has one. */
export function EnvironmentTrackMenu() {
  return (
    useAppSelector(selectShowsClassicTrackMenu) && (
      <Suspense>
        <TrackMenuBeside />
      </Suspense>
    )
  );
}
