/*
 * Follows an administrator who connects a meeting account: the editor opens a popup, the account
 * is chosen there, and both windows report success before the list is checked. The same steps run
 * for each provider.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

test.each([
  ['zoom', 'Zoom'],
  ['teams', 'Microsoft Teams'],
])('an account that an administrator has authorised at %s is in the list', async (provider, name) => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
  });
  await page.getByRole('button', { name: 'Ativar área administrativa' }).click();
  await page.evaluate((command) => {
    window.location.hash = `#/menu?editor=${command}`;
  }, `integrate/${provider}/add`);
  // Begins to wait before the click, since the popup could open before a later wait.
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Autorizar' }).click();
  const popup = await opened;
  await popup.getByRole('link', { name: /encontros/ }).click();
  await popup.getByText(`Integração com ${name} realizada com sucesso`).waitFor();
  // The editor's own window has to notice what happened in the popup, without a reload.
  await page.getByText('Integração realizada com sucesso!').waitFor();
  await page.evaluate((command) => {
    window.location.hash = `#/menu?editor=${command}`;
  }, `integrate/${provider}/all`);
  await page.getByRole('row', { name: /encontros@aurora.example/ }).waitFor();
  expect(popup.url()).toContain('state=');
});
