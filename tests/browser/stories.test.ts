/*
 * Lets an administrator build an interactive story from a template in the browser, then has a
 * learner play the saved result. `play` runs the story both in the editor's preview and in the
 * learner's module, and the questions it returns from the preview are the expected list for the
 * learner. The sandbox's round object is shared with the test, which empties it first and later
 * counts what the editor saved.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { findRound } from '../../sandbox/world/rounds';
import { type Application, startApplication } from './application';

const ROUND = 2010105;
const MODULE = `competitionId=201&trackId=20101&roundId=${ROUND}`;

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

/** Plays an interactive story with the best choices and returns the story's questions. */
async function play(page: Page) {
  const asked: string[] = [];
  const next = page.getByTestId('btGoNextScene');
  const question = page.locator('.SimulatorQuestion');
  const end = page.locator('.SimulatorGameOver');
  // Each turn handles one scene, until the final screen ends the loop. A question is recorded and
  // answered, and a scene without one is passed with the next button.
  for (;;) {
    // Waits for whichever comes first, because the checks below look at the screen only once and
    // don't wait.
    await next.or(question).or(end).waitFor();
    if (await end.isVisible()) break;
    if (await question.isVisible()) {
      asked.push(await question.locator('h2').innerText());
      // Always takes the choice with index 0, so two runs follow the same path and their questions
      // can be compared.
      await question.getByTestId('SimulatorQuestion__choice__0').click();
    } else await next.click();
  }
  await end.getByRole('button').click();
  await end.waitFor({ state: 'detached' });
  return asked;
}

test('an administrator adds a question to a ready-made story, and a learner plays it to its end', async () => {
  const { round } = findRound(application.sandbox.world.instances[0]!, ROUND);
  // With the module emptied, the new story is all that the learner meets, and a length of 1 after
  // saving proves that it arrived.
  round.activities = [];
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  await page.getByRole('button', { name: 'Ativar área administrativa' }).last().click();
  await page.goto(`${application.address}/#/menu?editor=activity/add&${MODULE}`);
  await page.getByTestId('ActivityFormChoose__simulador').click();
  await page.locator('#title').click();
  await page.locator('#title').fill('Uma conversa difícil');
  await page.getByRole('button', { name: 'Selecionar' }).click();
  await page.getByRole('button', { name: 'Conversa de feedback' }).click();
  await page.getByRole('tab', { name: 'Cenas' }).click();

  await page.getByRole('button', { name: 'Adicionar após Parabéns' }).click();
  await page.getByRole('menuitem', { name: 'pergunta' }).click();
  await page.getByRole('button', { name: 'Pergunta (16)', exact: true }).click();
  await page.getByPlaceholder('Pergunta').fill('Com quem você vai conversar amanhã?');
  await page.getByRole('dialog', { name: 'Editar pergunta' }).getByTestId('Modal__BtnConfirm').click();
  await page.getByRole('button', { name: 'pré-visualizar' }).click();
  const asked = await play(page);
  // The added question comes after the closing scene of the template, so it must be the last one
  // asked.
  expect(asked.at(-1)).toBe('Com quem você vai conversar amanhã?');
  await page.getByTestId('Modal__BtnConfirm').click();
  // The button disappears when the editor has closed. Reading the round before that could be too
  // early.
  await page.getByTestId('Modal__BtnConfirm').waitFor({ state: 'detached' });
  expect(round.activities).toHaveLength(1);

  const visitor = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  await visitor.getByText('Do grão à xícara').first().waitFor();
  await visitor.goto(`${application.address}/#/competition/201/round/${ROUND}`);
  await visitor.getByTestId('Simulator__Start').click();
  // Equal lists show that the learner gets the added question too, and in the same order as in the
  // preview.
  expect(await play(visitor)).toEqual(asked);
  await visitor.getByText('Módulo concluído!').waitFor();
});
