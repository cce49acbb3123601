import { Suspense } from 'react';
import { selectShowsClassicTrackMenu } from '~/core/environment/menu';
import { useAppSelector } from '~/core/store/store';
import { lazyScreen } from '~/shell/lazyScreen';

const TrackMenuBeside = lazyScreen(() => import('./Track'), 'TrackMenuBeside', { isOptional: true });

/** The track menu for other sections of an environment, if the environment has one. */
export function EnvironmentTrackMenu() {
  return (
    useAppSelector(selectShowsClassicTrackMenu) && (
      <Suspense>
        <TrackMenuBeside />
      </Suspense>
    )
  );
}
