import { Suspense } from 'react';
import { selectShowsClassicTrackMenu } from '~/core/environment/menu';
import { useAppSelector } from '~/core/store/store';
import { lazyScreen } from '~/shell/loading/lazyScreen';

const TrackMenuBeside = lazyScreen(() => import('./Track'), 'TrackMenuBeside', { isOptional: true });

/** Shows the menu of tracks on pages of an environment that show no track themselves, such as the blog. */
export function EnvironmentTrackMenu() {
  return (
    useAppSelector(selectShowsClassicTrackMenu) && (
      <Suspense>
        <TrackMenuBeside />
      </Suspense>
    )
  );
}
