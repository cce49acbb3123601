import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

test('from an unknown company to a signed-in learner, offline and out again', async () => {
  const page = await application.open();

  const company = page.getByTestId('LoginFormCustomer__CustomerId');
  await company.fill('nobody');
  await page.getByTestId('LoginFormCustomer__Continue').click();
  await expect.poll(() => page.locator('.NotificationItem--error').count()).toBeGreaterThan(0);
  await company.waitFor();

  await company.fill('Aurora');
  await company.press('Enter');
  await page.getByTestId('LoginFormAuth__Login').fill('ana');
  await page.getByTestId('LoginFormAuth__Password').fill('wrong');
  await page.getByTestId('LoginFormAuth__Submit').click();
  await expect.poll(() => page.locator('.NotificationItem--error').allInnerTexts()).not.toHaveLength(0);

  await page.getByTestId('LoginFormAuth__Password').fill('Aprender#1');
  await page.getByTestId('LoginFormAuth__Password').press('Enter');
  await page.waitForURL(/#\/(competition|menu|home)/);
  const landing = page.url();

  await page.reload();
  await page.locator('.Competition, .CompetitionSelect').first().waitFor();

  await page.evaluate(() => navigator.serviceWorker.ready.then(() => undefined));
  await page.context().setOffline(true);
  await page.reload();
  await page.locator('.Competition, .CompetitionSelect').first().waitFor();
  expect(page.url()).toBe(landing);
  await page.context().setOffline(false);
});
