import { screen, waitFor } from '@testing-library/react';
import { Outlet } from 'react-router';
import { expect } from 'vitest';
import { Activity } from '~/player/Activity';
import { GlobalAlert } from '~/shell/theme/GlobalAlert';
import { openScreens } from './openScreens';
import type { startWorld } from './world';

/** Opens a module. The history contains the first track of its environment. */
export function playRound(
  world: Awaited<ReturnType<typeof startWorld>>,
  roundId: number,
  customerId?: string,
  login?: string,
) {
  const withAlerts = (
    <>
      <Outlet />
      <GlobalAlert />
    </>
  );
  const children = [
    { path: '/competition/:competitionId/round/:roundId', element: <Activity /> },
    { path: '/competition/:competitionId/round/:roundId/:attemptId', element: <Activity /> },
    { path: '/competition/:competitionId/track/:trackId', element: <h1>Trilha</h1> },
    { path: '/loginform', element: <h1>Entrar</h1> },
  ];
  const competitionId = Math.floor(roundId / 10_000);
  const environment = `/competition/${competitionId}`;
  return openScreens({
    ...{ world, customerId, login },
    routes: [{ element: withAlerts, children }],
    addresses: [`${environment}/track/${competitionId}01`, `${environment}/round/${roundId}`],
  });
}

/** Opens a module with a time limit and starts it. */
export async function playTimedRound(...place: Parameters<typeof playRound>) {
  const visit = await playRound(...place);
  await visit.user.click(await screen.findByRole('button', { name: 'Iniciar módulo' }));
  await waitFor(() => expect(visit.router.state.location.pathname).toMatch(/round\/\d+\/\d+$/));
  return visit;
}
