import { act, cleanup, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { selectInstanceLogos } from '~/core/instance/selectors';
import { selectIdentity } from '~/core/store/auth';
import { startWorld } from '../../tests/world';
import { openScreens } from './testScreens';

vi.mock('~/core/session/instanceHost', async (original) => ({
  ...(await original<typeof import('~/core/session/instanceHost')>()),
  waitForRetry: async () => {},
}));

type World = Awaited<ReturnType<typeof startWorld>>;
let world: World;
beforeEach(async () => {
  localStorage.clear();
  world = await startWorld();
});
afterEach(() => world.close());

function open(query: string) {
  openScreens(world.store, `/loginform?languageId=pt-BR&${query}`);
  return userEvent.setup();
}

const passwordOf = (customerId: string, login: string) => {
  const { people, accounts } = world.sandbox.world.instances.find((one) => one.customer_id === customerId)!;
  const person = people.find((candidate) => candidate.login === login);
  return accounts.find(({ user_id }) => user_id === person?.user_id)!.password;
};

const field = (name: string | RegExp) => screen.findByLabelText(name);

describe('the sign-in screen', () => {
  it('signs in through the company’s directory, or with the platform’s own account', async () => {
    const user = open('customerId=VELOZ&redirect_uri=https://evil.example/');
    await user.type(await field('Login'), 'rafael');
    await user.type(await field('Senha'), 'Diretorio#1');
    await user.click(await field('Autenticar com a conta do LMS'));
    await user.click(screen.getByTestId('LoginFormAuth__Submit'));
    expect(await screen.findByText('Usuário ou senha inválidos.')).toBeTruthy();

    await user.click(await field('Autenticar com a conta do LMS'));
    await user.type(await field('Senha'), '{Enter}');
    expect((await screen.findByTestId('address')).textContent).toBe('/signedin');
    expect(selectIdentity(world.store.getState())).toEqual({ customerId: 'veloz', userId: 301 });
  });

  it('says when a typed company does not exist and lets the id be mended', async () => {
    const user = open('');
    await user.type(await field('ID da Empresa'), 'Auroraa{Enter}');
    expect(await screen.findByText('A instância informada (auroraa) não existe')).toBeTruthy();

    await user.type(await field('ID da Empresa'), '{Backspace}{Enter}');
    const login = await field('Login');
    expect(document.activeElement).toBe(login);
    expect(localStorage.getItem('customerId')).toBe('aurora');
  });

  it('tries again without a network, instead of saying that the company does not exist', async () => {
    world.sandbox.faults.add({ on: 'GET /api/aurora/infos/exists', drop: true, times: 3 });
    open('customerId=aurora');
    expect(await field('Login')).toBeTruthy();
    cleanup();

    world.sandbox.faults.add({ on: 'GET /api/aurora/infos/exists', drop: true, times: 4 });
    open('customerId=aurora');
    expect(await screen.findByText(/^Sem conexão com o servidor/)).toBeTruthy();
  });

  it('ignores a late response about a company if the address names another one by then', async () => {
    const older = world.sandbox.faults.hold('GET /api/veloz/infos/exists', { status: 500 });
    open('customerId=veloz');
    await screen.findByText('Procurando sua empresa…');
    await waitFor(() => expect(selectInstanceLogos(world.store.getState()).logoInstance).toMatch(/veloz/));
    act(() => {
      window.location.hash = '/loginform?languageId=pt-BR&customerId=aurora';
    });
    await field('Login');
    await older.release();
    await new Promise((resolve) => setTimeout(resolve, 50));
    expect(screen.queryByLabelText('Autenticar com a conta do LMS')).toBeNull();
    expect(selectInstanceLogos(world.store.getState()).logoInstance).toMatch(/aurora/);
    expect(localStorage.getItem('customerId')).toBe('aurora');
  });

  it('leads back to the form after asking for a new password, also if people have gone back meanwhile', async () => {
    const user = open('customerId=aurora');
    await user.type(await field('Login'), 'ana');
    await user.click(await screen.findByText('Esqueceu sua senha? Clique aqui'));
    await user.type(await field('E-mail'), 'ana@aurora.example');
    const sending = world.sandbox.faults.hold('GET /api/aurora/users/forgetMyPassword');
    await user.click(screen.getByText('Enviar'));
    act(() => window.history.back());
    expect(await screen.findByDisplayValue('ana')).toBeTruthy();
    await sending.release();
    expect(world.sandbox.world.mails).toHaveLength(1);
    await new Promise((resolve) => setTimeout(resolve, 50));
    expect(await field('Senha')).toBeTruthy();
  });

  it('changes an expired password, also after a lost response, and signs in with the new one', async () => {
    const user = open('customerId=aurora');
    const old = passwordOf('aurora', 'teresa');
    await user.type(await field('Login'), 'teresa');
    await user.type(await field('Senha'), `${old}{Enter}`);

    expect(await screen.findByText(/^Sua senha expirou/)).toBeTruthy();
    await user.type(await field('Digite sua senha atual'), old);
    await user.type(await field('Digite sua nova senha'), 'Cafe-novo-9');
    world.sandbox.faults.add({ on: 'PUT /api/aurora/users/*/changePassword', lose: true });
    await user.type(await field('Confirme sua nova senha'), 'Cafe-novo-9{Enter}');
    expect(await screen.findByText(/^Sem conexão com o servidor/)).toBeTruthy();
    await user.type(await field('Confirme sua nova senha'), '{Enter}');

    await user.type(await field('Senha'), 'Cafe-novo-9{Enter}');
    expect(await screen.findByTestId('address')).toBeTruthy();
  });
});
