import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication({ latency: 100 });
});
afterAll(() => application.stop());

async function signIn(page: Page) {
  await page.getByTestId('LoginFormAuth__Login').fill('ana');
  await page.getByTestId('LoginFormAuth__Password').fill('Aprender#1');
  await page.getByTestId('LoginFormAuth__Submit').click();
  await page.getByText('Do grão à xícara').waitFor();
}

test('whoever goes offline right after the first sign-in can open the application again', async () => {
  const page = await application.open('/#/loginform?customerId=aurora');
  await signIn(page);
  await page.context().setOffline(true);
  await page.reload();
  await page.getByText('Do grão à xícara').waitFor();
});

test('a module pressed offline leaves the environment standing and opens once the network is back', async () => {
  const page = await application.open('/#/loginform?customerId=aurora');
  await signIn(page);
  await page.locator('.BlockCompetitionItem', { hasText: 'Do grão à xícara' }).click();
  const module = page.getByRole('button', { name: /Da flor ao fruto/ });
  await module.waitFor();
  await page.context().setOffline(true);
  await module.click();
  await page.waitForURL(/\/round\//);
  // Either the module's data are missing or, on so slow a line, the file that shows it.
  await page
    .getByText(/sem conexão/i)
    .first()
    .waitFor();
  expect(await page.locator('.Header__container').isVisible()).toBe(true);
  await page.context().setOffline(false);
  await page.getByText('Quanto tempo leva, no café arábica').waitFor();
});
