import { render } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Provider } from 'react-redux';
import { vi } from 'vitest';
import { setEditorMode } from '~/core/user/editorMode';
import { App } from '~/shell/App';
import type { startWorld } from './world';

/** Renders the whole application at an address, with the administration switched on. */
export function openAdministration(
  world: Awaited<ReturnType<typeof startWorld>>,
  login: string,
  address: string,
  customerId = 'aurora',
) {
  vi.spyOn(window, 'scrollTo').mockReturnValue();
  // A new history entry, so that screens don't restore the state of an earlier test.
  window.history.pushState(null, '', address);
  const { userId } = world.signIn(customerId, login);
  world.store.dispatch(setEditorMode(true, userId, 'top'));
  render(
    <Provider store={world.store}>
      <App />
    </Provider>,
  );
  return userEvent.setup();
}
