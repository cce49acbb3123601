/*
 * Plays through what learners do: signing in, opening modules, challenging a colleague, searching,
 * and asking for help. The tests share one application whose sandbox is not reset between them, so
 * changes to its data last until the end of the file. Some tests first make conditions harder,
 * with missing browser features, very long names, a small screen or a failing request, and then
 * expect the usual path to work.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

test('a learner opens an environment, is told why a module waits, and challenges a colleague', async () => {
  const page = await application.open('/#/loginform?customerId=aurora');
  await page.getByTestId('LoginFormAuth__Login').fill('ana');
  await page.getByTestId('LoginFormAuth__Password').fill('Aprender#1');
  await page.getByTestId('LoginFormAuth__Submit').click();

  await page.locator('.BlockCompetitionItem', { hasText: 'Do grão à xícara' }).click();
  await page.getByRole('button', { name: /Da flor ao fruto/ }).waitFor();
  expect(page.url()).toContain('/competition/201/track/');

  await page.goto(`${application.address}/#/competition/201/track/20102`);
  await page.getByRole('button', { name: /Sozinho no torrador/ }).click();
  const reason = page.getByRole('alertdialog');
  await reason.getByText('é necessário concluir antes').waitFor();
  // The button's position is read while the dialog is open, because the dialog is gone after the
  // click and the place is needed as plain coordinates.
  const word = (await reason.getByRole('button').boundingBox())!;
  // The middle of the button: x 100 and width 80 give 140.
  const place = [word.x + word.width / 2, word.y + word.height / 2] as const;
  await page.mouse.click(...place);
  await page.waitForURL(/\/track\//);
  // Simulates the second click of a double click. Another module now lies below the pointer and must not
  // open.
  await page.getByRole('button', { name: /Diário do torrador/ }).waitFor();
  // The pointer has not moved since the first click. A `clickCount` of 2 marks this press as the
  // second of a double click, which the page can tell from a new single click.
  await page.mouse.down({ clickCount: 2 });
  await page.mouse.up({ clickCount: 2 });

  // This module can only be found if the press above has not led away from the track.
  await page.getByRole('button', { name: /Duelo de torradores/ }).click();
  await page.getByText('Desafiar um colega').click();
  await page.getByPlaceholder('Digite o nome de um colega').pressSequentially('dav');
  await page.getByRole('option', { name: /Davi/ }).click();
  await page.getByText('Enviar desafio').click();
  await page.getByText('Desafio enviado com sucesso!').waitFor();
  await page.getByText('Iniciar módulo').click();
  // The address must end with a number after the module's own, so the duel has really started.
  await page.waitForURL(/\/competition\/201\/round\/2010205\/\d+$/);
  await page.getByTestId('Activity__Confirm').waitFor();
});

test('a learner opens a module in the oldest browsers that the README names', async () => {
  const page = await application.open('/');
  // The script runs before the page's own scripts on each later load. The `goto` below therefore
  // starts the application without these features.
  await page.addInitScript(() => {
    const missing: [object, string[]][] = [
      [window, ['CSSScopeRule', 'Iterator', 'navigation']],
      [URL, ['canParse', 'parse']],
      [AbortSignal, ['any']],
      [Object, ['groupBy']],
      [Promise, ['try', 'withResolvers']],
      [Set.prototype, ['difference', 'intersection', 'union']],
      [Element.prototype, ['checkVisibility']],
      [HTMLElement.prototype, ['hidePopover', 'showPopover']],
    ];
    // `Reflect.deleteProperty` returns false for a property that cannot be deleted, where `delete`
    // would throw in strict code.
    for (const [owner, names] of missing) for (const name of names) Reflect.deleteProperty(owner, name);
  });
  await page.goto(`${application.address}/_sandbox/enter?customerId=aurora&login=ana`);
  await page.locator('.BlockCompetitionItem', { hasText: 'Do grão à xícara' }).click();
  await page.getByRole('button', { name: /Da flor ao fruto/ }).click();
  await page.getByText('atividades concluídas').waitFor();
});

test('on phones, long names wrap and no page scrolls sideways', async () => {
  // 31 letters three times give a word of 93 letters without a space, far wider than a phone and
  // with no natural place to wrap.
  const long = 'Qualitaetssicherungsbeauftragte'.repeat(3);
  const { instances } = application.sandbox.world;
  const aurora = instances.find(({ customer_id }) => customer_id === 'aurora')!;
  // These changes are made directly in the sandbox's data and are not undone. Later tests in this
  // file must not look for people or environments of this customer by their former names.
  for (const person of aurora.people) person.name = long;
  for (const { record } of aurora.environments) record.name = long;
  aurora.settings.find(({ setting_id }) => setting_id === 'custom_footer_show')!.value = `<p>${long}</p>`;

  const path = '/_sandbox/enter?customerId=aurora&login=ana';
  const page = await application.open(path, { viewport: { width: 360, height: 640 } });
  // `scrollWidth` grows beyond the viewport when something sticks out. On a screen 360 wide,
  // exactly 360 means that nothing does.
  const widthOfPage = () => page.evaluate(() => document.documentElement.scrollWidth);
  await page.locator('.BlockCompetitionItem').first().waitFor();
  expect(await widthOfPage()).toBe(360);
  await page.goto(`${application.address}/#/competition/201`);
  await page.locator('.Round').first().waitFor();
  expect(await widthOfPage()).toBe(360);
  // The open menu is measured as well, because it shows the long name in a place of its own.
  await page.locator('.HeaderMenu__button').click();
  await page.locator('.DropdownMenu__footer').getByText(long).waitFor();
  expect(await widthOfPage()).toBe(360);
});

test('a learner finds a module by typing, and hears what is new', async () => {
  const page = await application.open('/_sandbox/enter?customerId=veloz&login=rafael');
  // The search field requests its items on focus. The request fails only after `fill` has typed, because
  // typing after a failure would send the request again.
  application.sandbox.faults.add({ on: 'POST /api/*/search/user/*', status: 500, delay: 2000 });
  const search = page.getByRole('combobox', { name: /^Buscar Ambiente/ });
  await search.fill('rota');
  // The first request fails on purpose. Trying again must search for the text that is already
  // typed, as nothing is typed a second time.
  await page.getByRole('button', { name: 'Tentar de novo' }).click();
  await page.getByRole('option', { name: 'Rota e paradas', exact: true }).waitFor();
  // Enter is pressed in the search field itself, without choosing an option by arrow key first.
  await search.press('Enter');
  await page.waitForURL(/\/competition\/401\/round\/\d+/);
  // Another result would lead out of the module while its time runs.
  await search.waitFor({ state: 'detached' });

  await page.goBack();
  // The pattern asks for a number in the button's name, so that the count of notifications is also
  // read aloud.
  await page.getByRole('button', { name: /^Notificações \(\d+\)/ }).click();
  await page.getByRole('menuitem', { name: /Você foi desafiado/ }).click();
  await page.waitForURL(/\/round\//);
});

test('the help explains what is on the page, without a mouse', async () => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana', {
    reducedMotion: 'reduce',
  });
  await page.goto(`${application.address}/#/competition/201/track/20101`);
  await page.getByRole('button', { name: /Da flor ao fruto/ }).waitFor();
  // Focus and Enter stand in for clicks throughout, so each control has to work by key.
  await page.locator('.HeaderMenu__button[aria-haspopup]').focus();
  await page.keyboard.press('Enter');
  await page.getByRole('menuitem', { name: 'Ajuda' }).focus();
  await page.keyboard.press('Enter');
  // The texts are expected in this order, one step at a time. The button may be called "Próximo"
  // or "Concluir", which lets one loop cover the last step too.
  for (const text of ['Este é você', 'Sua posição', 'Os pontos', 'Suas moedas', 'Esta é a trilha']) {
    await page.getByText(text).waitFor();
    await page.getByRole('button', { name: /^(Próximo|Concluir)$/ }).press('Enter');
  }
  await page.getByText('Esta é a trilha').waitFor({ state: 'detached' });
});
