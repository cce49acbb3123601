import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());
beforeEach(() => application.sandbox.reset());

async function signIn(page: Page, login: string) {
  await page.getByTestId('LoginFormAuth__Login').fill(login);
  await page.getByTestId('LoginFormAuth__Password').fill('Aprender#1');
  await page.getByTestId('LoginFormAuth__Submit').click();
}

test('a link to the sign-in form gives the key to no other page of the application', async () => {
  const picture = `${application.address}/files/aurora/certificados/a.jpg`;
  const printed = `${application.address}/certificates/CertificatePrint.html?bg=${picture}&text=a&verseUrl=${picture}`;
  const page = await application.open(
    `/#/loginform?customerId=aurora&redirect_uri=${encodeURIComponent(printed)}`,
  );
  await signIn(page, 'ana');
  await page.getByText('Do grão à xícara').waitFor();
});

test('a company’s script finds no session of another company', async () => {
  const { files, world } = application.sandbox;
  const script = '<script>window.found = document.cookie</script>';
  files.save('veloz/custom/customjs-vyx.txt', Buffer.from(script));
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  await page.getByText('Do grão à xícara').waitFor();
  const other = await page.context().newPage();
  await other.goto(`${application.address}/#/loginform?customerId=veloz`);
  const found = () => other.evaluate(() => (window as { found?: string }).found);
  await expect.poll(found, { timeout: 15_000 }).toBe('');
  expect(world.sessions).toEqual([]);
  await page.getByTestId('LoginFormAuth__Password').waitFor();
});
