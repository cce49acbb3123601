import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, test } from 'vitest';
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
