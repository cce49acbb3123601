import { Suspense } from 'react';
import { Spinner } from '~/shell/ui/Spinner';
import type { ActivityPlayerProps } from '../contract';
import { PLAYERS } from '../players';

/** The player of an activity's type. */
export function ActivityDefault(props: ActivityPlayerProps) {
  const { type } = props.activity;
  const Player = PLAYERS[type];
  if (!Player) {
    console.warn('ActivityDefault: type not recognized', type);
    return null;
  }
  return (
    <Suspense fallback={<Spinner />}>
      <Player {...props} />
    </Suspense>
  );
}
