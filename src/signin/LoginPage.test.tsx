/*
 * Tests the sign-in through the real screens: each case opens an address against a freshly started
 * world, fills in the form where needed, and checks the address or form that results. The cases
 * cover returning to a wanted page, a session that ends, refused keys and return addresses of
 * other systems.
 */
import { act, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { loadInstanceSettings } from '~/core/instance/loads';
import { clearStoredSession } from '~/core/session/storedSession';
import { loggedOut } from '~/core/store/auth';
import { startWorld } from '../../tests/world';
import { openScreens } from './testScreens';

type World = Awaited<ReturnType<typeof startWorld>>;
let world: World;
beforeEach(async () => {
  // Storage is emptied before the world starts, so that no company id or session from an earlier
  // test decides which screen opens.
  localStorage.clear();
  clearStoredSession();
  world = await startWorld();
});
afterEach(() => world.close());

describe('signing in by address', () => {
  it('brings people back to the page that they had asked for', async () => {
    world.signIn('aurora', 'ana');
    world.store.dispatch(loggedOut());
    openScreens(world.store, '/competition/201/round/7?from=mail');
    expect((await screen.findByTestId('address')).textContent).toBe('/competition/201/round/7?from=mail');
  });

  it('brings people to the page that they had asked for after they have signed in', async () => {
    // With a stored company id, the test can look for the login field at once, without passing the
    // step that asks for the company.
    localStorage.setItem('customerId', 'aurora');
    openScreens(world.store, '/competition/201/round/7?from=mail');
    await userEvent.type(await screen.findByLabelText('Login'), 'ana');
    await userEvent.type(screen.getByLabelText('Password'), 'Aprender#1{Enter}');
    expect((await screen.findByTestId('address')).textContent).toBe('/competition/201/round/7?from=mail');
  });

  // The session that ends belongs to ana. She gets her page back, whereas davi lands on
  // "/signedin", the default of `LoginPage` when no wanted page is handed out.
  it.each([
    { who: 'the same person', login: 'ana', page: '/competition/201/round/7?from=mail' },
    { who: 'another person', login: 'davi', page: '/signedin' },
  ])('brings $who back to the page on which a session ended', async ({ login, page }) => {
    world.signIn('aurora', 'ana');
    openScreens(world.store, '/competition/201/round/7?from=mail');
    // Waits for the page to open before the fault is added, so that the session ends while the
    // page is in use and not during the first load.
    await screen.findByTestId('address');
    world.sandbox.faults.add({ on: 'GET /api/aurora/infos/settings', status: 401 });
    // `void` makes the callback return undefined, so `act` doesn't wait for the request. The
    // search for the login field below does the waiting.
    act(() => void world.store.dispatch(loadInstanceSettings('aurora')));

    await userEvent.type(await screen.findByLabelText('Login'), login);
    await userEvent.type(screen.getByLabelText('Password'), 'Aprender#1{Enter}');
    expect((await screen.findByTestId('address')).textContent).toBe(page);
  });

  it('signs in people who type their password without a question about the last person', async () => {
    world.signIn('aurora', 'ana');
    world.store.dispatch(loggedOut());
    openScreens(world.store, '/loginform?customerId=aurora');
    // Nothing but the login and password is entered, so a question in between would keep the
    // address from appearing and fail the test.
    await userEvent.type(await screen.findByLabelText('Login'), 'davi');
    await userEvent.type(screen.getByLabelText('Password'), 'Aprender#1{Enter}');
    expect((await screen.findByTestId('address')).textContent).toBe('/signedin');
  });

  it('shows the sign-in form after a refused key', async () => {
    openScreens(world.store, '/login?key=used&languageId=en-US&customerid=aurora');
    expect(await screen.findByLabelText('Password')).toBeTruthy();
    expect(world.store.getState().ui.notifications[0]?.message).toMatch(
      /^Your sign-in could not be completed/,
    );
  });

  it('does not lead straight back to the company’s own page that has given a refused key', async () => {
    // The address asks for Spanish, hence the Spanish label below.
    openScreens(world.store, '/login?key=used&languageId=es-ES&customerid=dravik');
    expect(await screen.findByLabelText('Contraseña')).toBeTruthy();
  });

  it('passes an outside return address unchanged to the form', async () => {
    // Capitals, "Á" and "%20" reveal unwanted changes: lowercasing would alter "Partner", and
    // decoding once too often would turn "%20" into a space.
    const outside = 'https://Partner.example/Back?To=Á&B=%20';
    openScreens(world.store, `/newlogin?customerid=AURORA&redirect_uri=${encodeURIComponent(outside)}`);
    expect(await screen.findByLabelText('Login')).toBeTruthy();
    // The route's query follows the hash. Taking the part after the first "?" works as long as the
    // "?" inside the return address is still encoded there.
    const query = new URLSearchParams(window.location.hash.split('?')[1]);
    expect(Object.fromEntries(query)).toEqual({ customerId: 'aurora', redirect_uri: outside });
  });
});
