/*
 * Renders the whole app at an address to which an outside meeting service returns, and checks both
 * what the visitor reads and what the `/session` request contained. Each test starts its own
 * world, and `openReturn` prepares the language, the spy and the hash before it renders.
 */
import { render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { App } from '~/shell/App';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => {
  vi.restoreAllMocks();
  return world.close();
});

/** Opens a return address, and finds the page's text and the parameters that were sent to the service. */
async function openReturn(address: string, language = 'pt-BR') {
  vi.spyOn(navigator, 'language', 'get').mockReturnValue(language);
  // Without a replacement implementation the spy passes requests on and only records them. It must
  // exist before `render`, or earlier requests would be missing from `mock.calls`.
  const requested = vi.spyOn(globalThis, 'fetch');
  window.location.hash = address;
  render(
    <Provider store={world.store}>
      <App />
    </Provider>,
  );
  const text = (await screen.findByText(/(Integração com|[Ii]ntegration)/)).textContent;
  const request = requested.mock.calls
    .map(([input]) => new URL(String(input instanceof Request ? input.url : input), window.location.href))
    .find(({ pathname }) => pathname.endsWith('/session'));
  // `sent` stays undefined if no such request was made, which the first test relies on.
  return { text, sent: request && Object.fromEntries(request.searchParams) };
}

test('a return address without a state sends no request', async () => {
  const { text, sent } = await openReturn('#/externalOAuths/teamsMiddleware?code=abc&state=', 'pt-PT');
  expect(text).toBe('Integração com Microsoft Teams falhou, tente novamente mais tarde.');
  expect(sent).toBeUndefined();
});

test('Zoom’s earlier return address contains the code within its state', async () => {
  const own = '7_aurora';
  // Split at its first `?`, this query gives the states `7_aurora?code=a1b2` and `7_aurora`, but
  // no `code` of its own, so `a1b2` has to be cut out of the first state.
  const { text, sent } = await openReturn(
    `#/externalOAuths/zoom/aurora/7/?state=${own}?code=a1b2&state=${own}`,
  );
  expect(sent).toMatchObject({ state: own, code: 'a1b2' });
  expect(sent?.redirect_uri).toBe(`${window.location.origin}/#/externalOAuths/zoom/aurora/7/?state=${own}`);
  // The service refuses the state `7_aurora`, because others could guess it.
  await waitFor(() => expect(text).toBe('Integração com Zoom falhou, tente novamente mais tarde.'));
});
