/*
 * Fills in the registration form as a visitor would, and compares both the messages on the page
 * and the people stored in the test world. An address with a token confirms a person who is
 * already there, and one without a token registers a new person. Each test makes its mistakes
 * first and corrects them one by one, so its steps build on each other and their order matters.
 */
import { render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Provider } from 'react-redux';
import { createMemoryRouter, RouterProvider } from 'react-router';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { CompanyPage } from '~/shell/routes/CompanyPage';
import { startWorld } from '../../../tests/world';
import { AutoRegister } from './AutoRegister';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  // The page's route comes from the memory router in `open`, so this hash only supplies the
  // language.
  window.location.hash = '/?languageId=pt-BR';
  world = await startWorld();
});
afterEach(() => world.close());

function open(address: string) {
  const element = (
    <CompanyPage>
      <AutoRegister />
    </CompanyPage>
  );
  const router = createMemoryRouter([{ path: '/:customerId/:token?', element }], {
    initialEntries: [address],
  });
  render(
    <Provider store={world.store}>
      <RouterProvider router={router} />
    </Provider>,
  );
  return userEvent.setup();
}

/**
 * A function rather than a constant, because `world` is assigned anew before each test and does
 * not exist yet when the module loads.
 */
const marelto = () => world.sandbox.world.instances.find(({ customer_id }) => customer_id === 'marelto')!;
const peopleOfMarelto = () => marelto().people;

it('has people confirm their data without a new password, with a document from abroad and all that their company asks for', async () => {
  const user = open('/marelto/confirme-lena');
  const document = await screen.findByLabelText('CPF');
  // Adds one character to the document and later removes it. The test types no other document, so
  // the final check for `C4J7 K1P09` shows that the existing one was kept.
  await user.type(document, '1');
  await user.tab();
  expect(await screen.findByText(/^Este CPF não existe/)).toBeTruthy();
  await user.type(document, '{Backspace}');
  // The message has to disappear while typing, as the field is not left again here. `queryByText`
  // returns null for a missing element, where `getByText` would throw.
  expect(screen.queryByText(/^Este CPF não existe/)).toBeNull();

  // Only the confirmation is filled in, so it differs from the empty password. Clearing it makes
  // both empty, which the form accepts here, and the account keeps `Aprender#1`.
  await user.type(screen.getByLabelText('Confirme a senha'), 'Nova#1');
  await user.click(screen.getByText('Salvar'));
  expect(await screen.findByText(/^A senha e a confirmação/)).toBeTruthy();
  await user.clear(screen.getByLabelText('Confirme a senha'));
  await user.selectOptions(screen.getByLabelText(/^Vendedor/), 'Sim');
  await user.type(screen.getByLabelText('Cidade'), 'Ijuí');
  await user.click(screen.getByLabelText('Carros'));
  await user.click(screen.getByText('Salvar'));
  expect(await screen.findByText(/selecionar ao menos uma categoria/)).toBeTruthy();
  await user.click(screen.getByLabelText('Ônibus'));
  await user.click(screen.getByText('Salvar'));

  await waitFor(() => expect(screen.getByText('Cadastro enviado!')).toBeTruthy());
  expect(peopleOfMarelto()[0]).toMatchObject({ document: 'C4J7 K1P09', login: 'lena@marelto.example' });
  expect(marelto().accounts[0]?.password).toBe('Aprender#1');
});

it('registers people with the e-mail address as typed, and leads on though the response was lost', async () => {
  const user = open('/marelto');
  const email = await screen.findByLabelText('E-mail');
  await user.type(email, 'rosa@elsewhere.example');
  await user.type(screen.getByLabelText('Nome'), 'Rosa Lima');
  await user.type(screen.getByLabelText('Senha'), 'Aprender#1');
  await user.type(screen.getByLabelText('Confirme a senha'), 'Aprender#1');
  await user.type(screen.getByLabelText('CPF'), '52998224725');
  await user.selectOptions(screen.getByLabelText('Grupos'), 'Concessionárias');
  await user.selectOptions(screen.getByLabelText(/^Vendedor/), 'Sim');
  await user.type(screen.getByLabelText('Cidade'), 'Ijuí');
  await user.click(screen.getByLabelText('Carros'));
  await user.click(screen.getByLabelText('Ônibus'));
  await user.selectOptions(screen.getByLabelText('Domínio'), 'marelto.example');
  await user.click(screen.getByText('Salvar'));
  expect(await screen.findByText(/em seguida selecione o domínio/)).toBeTruthy();

  // Added only now, just before the first submission that gets past the form's checks. The service
  // stores the person but its response is lost, so the page first reports a missing connection.
  world.sandbox.faults.add({ on: 'POST /api/marelto/users/one/', lose: true });
  await user.clear(email);
  await user.type(email, 'rosa@rede.marelto.example{Enter}');
  expect(await screen.findByText(/^Sem conexão/)).toBeTruthy();
  await user.click(screen.getByText('Salvar'));
  expect(await screen.findByText(/ele chegou.* confira os dados adicionais no seu perfil/)).toBeTruthy();
  expect(screen.getByText('Entrar')).toBeTruthy();
  // The exact list shows that saving a second time did not register the same person twice.
  expect(peopleOfMarelto().map(({ login }) => login)).toEqual(['lena', 'otto', 'rosa@rede.marelto.example']);
});
