/*
 * Plays one module in a real browser, from its film through an interactive story to its result,
 * against a sandbox service that can be told to fail. One application serves the tests and is
 * reset before each of them, and openModule signs in before it goes to the module. The steps form
 * a single path: each starts from the screen that the one before it left, so their order matters.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Application, startApplication } from './application';
import { playFilm } from './playFilm';

const DAY_AT_THE_COUNTER = 2010308;

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());
beforeEach(() => application.sandbox.reset());

async function openModule(roundId: number): Promise<Page> {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  // This text shows that the sign-in is over. Changing the address earlier could interrupt it.
  await page.getByText('Do grão à xícara').waitFor();
  await page.goto(`${application.address}/#/competition/201/round/${roundId}`);
  return page;
}

const positionOf = (page: Page) =>
  page.locator('video').evaluate((film: HTMLVideoElement) => film.currentTime);

test('a learner continues a film and a story where they left them, and reaches the module’s result', async () => {
  const page = await openModule(DAY_AT_THE_COUNTER);
  // The service fails to save the video's position before the reload.
  application.sandbox.faults.add({ on: 'POST /ws/setLocation.aspx', status: 503 });
  await page.locator('video').focus();
  await page.keyboard.press('Space');
  await page.getByText('Seu progresso nesta atividade ainda não foi salvo').waitFor();
  await page.reload();
  // The position has to survive although saving it failed. It is polled because a newly loaded
  // film stands at 0 until its position is restored.
  await expect.poll(() => positionOf(page)).toBeGreaterThanOrEqual(5);

  // Jumps to the video's last seconds, so that the video counts as watched. Then the next activity opens, an
  // interactive story.
  await playFilm(page, -2);
  const start = page.getByRole('button', { name: 'Iniciar simulação' });
  await start.click();
  await page.getByRole('button', { name: 'Fica pronto em um minuto' }).click();
  await page.getByText('A xícara encheu depressa demais').waitFor();
  // Leaves the story after its first choice. Opened again, it has to show the 100 points without
  // asking for that choice a second time.
  await page.keyboard.press('Escape');
  await start.click();
  await page.getByText('100 pontos').waitFor();
  await page.getByTestId('btGoNextScene').click();
  await page.getByRole('button', { name: 'Jogo fora' }).click();
  await page.getByTestId('btGoNextScene').click();
  await page.getByRole('button', { name: 'É assim mesmo' }).click();
  await page.getByText('Ele chega cinco minutos mais cedo').waitFor();
  await page.getByTestId('btGoNextScene').click();
  expect(await page.getByTestId('SimulatorGameOver__performance').innerText()).toContain('67%');

  // The first attempt to send the result fails and shows an error. The module can end only if the
  // confirm button then sends it successfully.
  application.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', status: 500 });
  await page.getByRole('button', { name: 'Concluir' }).click();
  await page.locator('.NotificationItem--error').waitFor();
  await page.getByTestId('Activity__Confirm').click();
  await page.getByText('Módulo concluído!').waitFor();
});
