/*
 * Renders chosen routes for a signed-in person, using a history in memory instead of the
 * browser's. The order matters: signing in supplies the user for the labels, and the labels are
 * loaded before the first render, so screens start with their texts. The router is returned so
 * that a test can read or change the address.
 */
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
  /** Addresses in the browser's history. The last one opens. */
  addresses: string[];
  customerId?: string;
  login?: string;
}

/** Signs a person in and renders routes with the company's texts. */
export async function openScreens({ world, routes, addresses, customerId = 'aurora', login = 'ana' }: Visit) {
  const { userId } = world.signIn(customerId, login);
  await world.store.dispatch(loadLabels(customerId, userId));
  const router = createMemoryRouter(routes, { initialEntries: addresses });
  // Code that navigates outside React's components must reach this router, so it is registered
  // before anything renders.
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
