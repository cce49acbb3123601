import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

test('the last module of a track brings its certificate, which anybody can check', async () => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  await page.getByText('Do grão à xícara').waitFor();
  await page.goto(`${application.address}/#/competition/202/track/20201`);
  const offer = page.getByRole('button', { name: 'Imprimir certificado' });
  await page.getByRole('button', { name: /Fechar o pedido/ }).click();
  expect(await offer.count()).toBe(0);
  await page.getByText('Iniciar módulo').click();

  for (const activity of [1, 2, 3]) {
    await page.getByRole('group', { name: `Atividade ${activity} de 3` }).waitFor();
    await page.locator('.QuizAnswer').first().click();
    await page.getByTestId('Activity__Confirm').click();
    const word = page.getByRole('alertdialog').getByRole('button');
    const result = page.getByText('Módulo concluído!');
    await word.or(result).first().waitFor();
    if (await word.count()) await word.click();
  }
  await page.getByTestId('ActivityResult__Continue').click();

  // Printing would wait for somebody at the browser's dialog.
  await page.context().addInitScript(() => {
    window.print = () => document.body.setAttribute('data-printed', 'true');
  });
  const [printed] = await Promise.all([page.context().waitForEvent('page'), offer.click()]);
  await printed.locator('[data-printed]').waitFor();

  const address = printed.url().replace(application.address, '').split('?')[0];
  const visitor = await application.open(address);
  await visitor.getByText(/Ana Ribeiro concluiu a trilha Primeiros cinco minutos/).waitFor();
  const sheets = await visitor.pdf({ preferCSSPageSize: true });
  expect(sheets.toString('latin1').match(/\/Type \/Page\b/g)).toHaveLength(1);
});
