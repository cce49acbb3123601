import { render } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Provider } from 'react-redux';
import { createMemoryRouter, type RouteObject, RouterProvider } from 'react-router';
import { setNavigator } from '~/core/addresses/navigation';
import { loadLabels } from '~/core/instance/loads';
import { WindowSizeProvider } from '~/shell/theme/WindowSizeProvider';
import type { startWorld } from './world';

interface Visit {
  world: Awaited<ReturnType<typeof startWorld>>;
  routes: RouteObject[];
  /** the addresses of the browser's history, the last one open */
  addresses: string[];
  customerId?: string;
  login?: string;
}

/** Signs a person in and opens screens for them, with the company's own texts. */
export async function openScreens({ world, routes, addresses, customerId = 'aurora', login = 'ana' }: Visit) {
  const { userId } = world.signIn(customerId, login);
  await world.store.dispatch(loadLabels(customerId, userId));
  const router = createMemoryRouter(routes, { initialEntries: addresses });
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
