/*
 * Follows one person from a registration form on another site to a track that has to be repeated.
 * An administrator copies the form in the application, the clipboard's text goes into site.page,
 * and a small HTTP server delivers it from its own origin. The test first narrows the sandbox's
 * environment to one group and one round, then registers, signs in and completes the track, moves
 * the sandbox's clock by a year and completes it again. At the end it checks the outcome in the
 * sandbox's data rather than on the screen.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { findByLogin } from '../../sandbox/world/people';
import { type Application, startApplication } from './application';

/**
 * These two ids must match the sandbox's data: the environment that the person works in, and the
 * group that they must belong to.
 */
const COLD_COFFEE = 207;
const SHOPS = 12;

let application: Application;
/** Another site that contains the copied form. */
const site = { page: '', address: '' };
/**
 * Reads site.page when a request arrives, so the server can start before the form has been copied.
 */
const server = createServer((_, response) => {
  response.setHeader('content-type', 'text/html; charset=utf-8');
  response.end(site.page);
});
beforeAll(async () => {
  application = await startApplication();
  // Port 0 lets the system choose a free port. Its number exists once the server is listening, so
  // the address is put together after that.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  site.address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});
afterAll(async () => {
  await application.stop();
  server.close();
});

// The test edits the sandbox's environments in place, and a further test would otherwise start
// with those edits.
beforeEach(() => application.sandbox.reset());

/** Adds a recertification, which makes people repeat a track every year. */
async function renewEveryYear(page: Page, track: string) {
  // A change of the hash moves to the screen inside the running application, without loading the
  // document again.
  await page.evaluate(() => {
    window.location.hash = '#/menu?editor=manageRecertification/all';
  });
  await page.getByTestId('ManageRecertificationList__BtnAdd').click();
  const wizard = page.getByRole('dialog', { name: 'Recertificação', exact: true });
  await wizard.getByLabel('Selecione a trilha').selectOption({ label: track });
  await wizard.getByRole('button', { name: 'Próximo' }).click();
  await wizard.getByLabel('Notificação trilha disponível').click();
  await wizard.getByRole('button', { name: 'Próximo' }).click();
  // The summary has to state the interval, as in 'Café gelado a cada 365 dias'. The test's YEAR_MS
  // relies on it.
  await wizard.getByText(`${track} a cada 365 dias`).waitFor();
  await wizard.getByRole('button', { name: 'Concluir' }).click();
  await wizard.waitFor({ state: 'detached' });
}

/**
 * Creates a registration key for the shops as an administrator, and returns the code of its registration
 * form, which companies add to their own sites.
 */
async function copyForm(track: string): Promise<string> {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
    reducedMotion: 'reduce',
    permissions: ['clipboard-read', 'clipboard-write'],
  });
  await page.getByRole('button', { name: 'Ativar área administrativa' }).click();
  await page.evaluate(() => {
    window.location.hash = '#/menu?editor=RegisterKey/all';
  });
  await page.getByTestId('RegisterKey__BtnAdd').click();
  await page.getByRole('checkbox', { name: 'Cafeterias' }).click();
  await page.getByRole('spinbutton', { name: track }).last().click();
  await page.getByTestId('Modal__BtnConfirm').click();
  await page
    .getByRole('row', { name: track })
    .getByRole('button', { name: /^Formulário/ })
    .click();
  const form = page.getByRole('dialog', { name: 'Formulário de cadastro' });
  // After registering, the other site sends the person here, which is why the test goes on with
  // the application's company field.
  await form.getByLabel('Endereço em caso de sucesso').fill(`${application.address}/#/login`);
  await form.getByRole('button', { name: 'Copiar código' }).click();
  // Copying is asynchronous. Reading the clipboard before this notice could give what it held
  // earlier.
  await page.getByText('Código copiado.').waitFor();
  const text = await page.evaluate(() => navigator.clipboard.readText());
  // Done before the form is returned, so the yearly repetition is in place when the person
  // registers.
  await renewEveryYear(page, track);
  return text;
}

test('a person signs up on another site, completes the track of its key, and has to repeat it a year later', async () => {
  const [aurora] = application.sandbox.world.instances;
  const environment = aurora!.environments.find(({ record }) => record.competition_id === COLD_COFFEE)!;
  // Ties the environment to the shops' group, and removes the rounds after the first one, so that
  // completing a single module completes the track.
  environment.group_ids = [SHOPS];
  environment.tracks[0]!.rounds.splice(1);
  site.page = `<!doctype html><html lang="pt-BR"><title>Trabalhe conosco</title>${await copyForm('Café gelado')}</html>`;

  const page = await application.open();
  await page.goto(site.address);
  await page.getByLabel('Nome Completo').fill('Bia Prado');
  await page.getByLabel('E-mail').fill('bia@cafe.example');
  await page.getByLabel('Login').fill('bia');
  await page.getByLabel('Senha').fill('Grao#2026');
  await page.getByRole('button', { name: 'Cadastrar' }).click();

  await page.getByTestId('LoginFormCustomer__CustomerId').fill('aurora');
  await page.getByTestId('LoginFormCustomer__Continue').click();
  await page.getByTestId('LoginFormAuth__Login').fill('bia');
  await page.getByTestId('LoginFormAuth__Password').fill('Grao#2026');
  await page.getByTestId('LoginFormAuth__Submit').click();
  // Waits for the end of the sign-in, which a change of address any earlier could interrupt.
  await page.getByRole('heading', { name: 'Meu perfil' }).waitFor();

  await page.goto(`${application.address}/#/competition/${COLD_COFFEE}`);
  await page.getByRole('button', { name: 'Aceito', exact: true }).click();
  await page.getByRole('button', { name: 'Extração a frio' }).click();
  await page.getByText('De doze a dezoito horas').click();
  await page.getByTestId('Activity__Confirm').click();
  await page.getByRole('alertdialog').getByRole('button').click();
  await page.getByText('Módulo concluído!').waitFor();
  await page.getByTestId('ActivityResult__Continue').click();
  await page.getByRole('button', { name: /Extração a frio.*Aprovado/ }).waitFor();

  // 365 days are 31,536,000,000 milliseconds, the same interval as in the recertification.
  const YEAR_MS = 365 * 24 * 60 * 60 * 1000;
  application.sandbox.clock.advance(YEAR_MS);
  const later = await application.open('/_sandbox/enter?customerId=aurora&login=bia');
  // The module that was 'Aprovado' before the clock moved must now count as not started.
  await later.getByRole('button', { name: /Extração a frio.*Não iniciado/ }).click();
  await later.getByText('De doze a dezoito horas').click();
  await later.getByTestId('Activity__Confirm').click();
  await later.getByRole('alertdialog').getByRole('button').click();
  await later.getByText('Módulo concluído!').waitFor();
  application.sandbox.clock.advance(-YEAR_MS);

  const { user_id, groups } = findByLogin(aurora!, 'bia')!;
  // toMatchObject compares the length of arrays too, so the person is in this group and in no
  // other.
  expect(groups).toMatchObject([{ group_id: SHOPS }]);
  const places = aurora!.environments.filter(({ members }) =>
    members.some((member) => member.user_id === user_id),
  );
  // Membership has to be in this environment alone, although the sandbox's company may have
  // others.
  expect(places).toEqual([environment]);
  const tries = aurora!.attempts.filter((attempt) => attempt.user_id === user_id);
  // The first attempt has no renewal and the second belongs to one, so the pairs differ in their
  // second value.
  expect(tries.map(({ is_approved, renewal_id }) => [is_approved, renewal_id !== null])).toEqual([
    [true, false],
    [true, true],
  ]);
});
