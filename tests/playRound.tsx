import { render } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Provider } from 'react-redux';
import { createMemoryRouter, Outlet, RouterProvider } from 'react-router';
import { loadLabels } from '~/core/instance/loads';
import { setNavigator } from '~/core/navigation';
import { Activity } from '~/player/Activity';
import { GlobalAlert } from '~/shell/theme/GlobalAlert';
import { WindowSizeProvider } from '~/shell/theme/WindowSizeProvider';
import type { startWorld } from './world';

/** Opens a module for somebody who comes from the first track of its environment. */
export async function playRound(
  world: Awaited<ReturnType<typeof startWorld>>,
  roundId: number,
  customerId = 'aurora',
  login = 'ana',
) {
  const { userId } = world.signIn(customerId, login);
  await world.store.dispatch(loadLabels(customerId, userId));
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
  ];
  const environment = `/competition/${Math.floor(roundId / 10_000)}`;
  const router = createMemoryRouter([{ element: withAlerts, children }], {
    initialEntries: [
      `${environment}/track/${Math.floor(roundId / 10_000)}01`,
      `${environment}/round/${roundId}`,
    ],
  });
  setNavigator(router.navigate);
  render(
    <Provider store={world.store}>
      <WindowSizeProvider>
        <RouterProvider router={router} />
      </WindowSizeProvider>
    </Provider>,
  );
  return { router, user: userEvent.setup() };
}
