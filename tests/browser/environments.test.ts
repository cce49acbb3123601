/*
 * Lets an administrator create, change and copy environments through the dialogs, then checks the
 * outcome in a learner's page, in the table or in the sandbox's data. Each test starts with
 * openAdministration, which signs in, walks to the list of environments and hands back helpers
 * bound to that page. The file asks for no reset between its tests, so a change such as the new
 * name in the second test is still there for the next one.
 */
import type { Locator } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

async function openAdministration(customerId: string, login: string) {
  const page = await application.open(`/_sandbox/enter?customerId=${customerId}&login=${login}`, {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  // A string must match the whole name of the button, a pattern may match part of it. When several
  // buttons match, the last one in the document is clicked, which matters for names such as
  // Confirmar that more than one dialog can have.
  const press = (name: string | RegExp) =>
    page
      .getByRole('button', { name, exact: typeof name === 'string' })
      .last()
      .click();
  const openTab = (name: RegExp) => page.getByRole('dialog').getByRole('tab', { name }).click();
  /** Fields only accept text after they have the focus. */
  const write = async (field: Locator, text: string) => {
    await field.click();
    await field.fill(text);
  };
  const row = (name: string) => page.locator('tbody').getByText(name, { exact: true });
  await press('Ativar área administrativa');
  await press('Gerenciar');
  await press('Ambientes');
  return { page, press, openTab, write, row };
}

test('people of a linked group see a new environment with its tracks in order, until it is hidden', async () => {
  const learner = await application.open('/_sandbox/enter?customerId=veloz&login=rafael');
  const found = learner.getByText('Primeiros dias');
  // Changing the part after # does not load the document again. The detour gives a change of
  // address even if the learner is already at the menu. The wait for an environment that is there
  // in any case shows that the list has arrived, so a missing name then means hidden and not still
  // loading.
  const lookAgain = async () => {
    await learner.goto(`${application.address}/#/loading`);
    await learner.goto(`${application.address}/#/menu`);
    await learner.getByText('Direção segura').first().waitFor();
  };
  const { page, press, openTab, write, row } = await openAdministration('veloz', 'camila');

  await row('Direção segura').waitFor();
  await page.getByTestId('CompetitionListV2__BtnAdd').click();
  await write(page.getByTestId('CompetitionFormV2__Name'), 'Primeiros dias');
  await press('Confirmar');

  await openTab(/^Grupos/);
  await page.getByRole('button', { name: /Operação rodoviária$/ }).click();
  await openTab(/^Aparência/);
  await press('Selecionar Tema do ambiente');
  await page.getByRole('button', { name: /Deserto/ }).click();
  await press('Confirmar');
  // Ends at once if there is no spinner. Otherwise it holds the test back until the pending work
  // is done, before another tab opens.
  await page.locator('.Spinner').first().waitFor({ state: 'detached' });
  await openTab(/^Trilhas/);
  await page.getByTestId('TrackListV2__BtnAdd').click();
  await write(page.getByRole('textbox', { name: /^Nome da trilha/ }), 'Antes de tudo');
  await press('Confirmar');
  await openTab(/^Trilhas/);
  const track = page.locator('tbody tr', { hasText: 'Antes de tudo' });
  await track.getByRole('button', { name: /^Mover para cima/ }).click();
  // One move is enough to make the new track the first, so it started in second place.
  await page.locator('tbody tr').first().getByText('Antes de tudo', { exact: true }).waitFor();
  await page.locator('.Spinner').first().waitFor({ state: 'detached' });

  await lookAgain();
  await found.click();
  await learner.waitForURL(/\/competition\/\d+/);
  await learner.getByText('Módulo 1').first().waitFor();
  // New modules hide the right answers until an administrator lets people see them.
  const veloz = application.sandbox.world.instances.find(({ customer_id }) => customer_id === 'veloz');
  const rounds = veloz?.environments.flatMap((one) => one.tracks.flatMap((track) => track.rounds));
  expect(rounds?.find(({ name }) => name === 'Módulo 1')).toMatchObject({ allow_answer_key: false });
  // The menu may be closed, so hidden items count too. Only the first two matches are compared,
  // which leaves room for the same names further down.
  const tracks = learner.getByRole('menuitem', { name: /^(Antes de tudo|Trilha 1)$/, includeHidden: true });
  expect((await tracks.allTextContents()).slice(0, 2)).toEqual(['Antes de tudo', 'Trilha 1']);

  await openTab(/^Geral/);
  await page.getByText('Ambiente visível').click();
  await press('Confirmar');
  await page.locator('.Spinner').first().waitFor({ state: 'detached' });
  await lookAgain();
  await found.waitFor({ state: 'detached' });
});

test('members stay in an environment whose groups could not be loaded', async () => {
  const { page, press, write, row } = await openAdministration('aurora', 'marina');
  // Counts anew at each call, so the number taken before the change can be compared with the one
  // after it.
  const members = () => application.sandbox.world.instances[0]?.environments[0]?.members.length;
  const before = members();
  // The fault must be in place before the click on the row, which opens the form that asks for the
  // groups.
  application.sandbox.faults.add({ on: 'GET /api/*/competitions/201/groups', status: 500 });
  await row('Do grão à xícara').click();
  await press('Tentar de novo');
  await write(page.getByRole('textbox', { name: /^Nome do ambiente/ }), 'Do grão à mesa');
  await press('Confirmar');
  // The new name shows that saving has gone through. Comparing the members earlier would prove
  // nothing.
  await page.getByText('Do grão à mesa').first().waitFor();
  expect(members()).toBe(before);
});

test('a ready-made environment is copied once, though the response was lost, and can be played at once', async () => {
  const { page, press, row } = await openAdministration('aurora', 'marina');
  const { faults } = application.sandbox;
  await page.getByTestId('CompetitionList__BtnAdd').click();
  await press('Template de ambiente');
  const choice = page.getByLabel('Template de ambientes');
  const button = page.getByRole('button', { name: 'Importar' });
  await choice.selectOption('Outubro Rosa');
  await page.getByText('Corpo e rotina').waitFor();
  // While the next template loads, nobody can copy the previous one.
  faults.add({ on: 'POST /api/*/duplicate/details', delay: 1000 });
  // The delay of one second leaves time to read the button below, because getAttribute does not
  // wait for a certain value.
  await choice.selectOption('SIPAT');
  expect(await button.getAttribute('aria-disabled')).toBe('true');
  await page.getByText('Ver o risco a tempo').waitFor();
  faults.add({ on: 'POST /api/*/copyCompetitionTemplate*', lose: true });
  // Two things could produce a second copy here: the double click, and another try after the lost
  // response.
  await button.dblclick();
  await row('SIPAT').waitFor();
  // Counting does not wait, so the row must have appeared first. The zero shows that the template
  // chosen earlier was not copied along.
  expect([await row('SIPAT').count(), await row('Outubro Rosa').count()]).toEqual([1, 0]);

  await press('Fechar');
  await press('Acessar: SIPAT');
  await press(/Ver o risco a tempo/);
  await page.getByText('Sinalizar, e depois avisar quem limpa').click();
  await page.getByTestId('Activity__Confirm').click();
  await page.getByRole('alertdialog').getByRole('button').click();
  await page.getByText('Conte também o que quase aconteceu').waitFor();
  await page.getByTestId('Activity__Confirm').click();
  await page.getByText('Módulo concluído!').waitFor();
});
