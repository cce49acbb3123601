/*
 * Tests activities from both sides: an administrator creates one in an emptied module, then a
 * learner opens the same module and finishes it. The helper for the administrator has to run
 * first, because it clears the module in the simulated world and opens the form there. The
 * application is started once, but its sandbox is reset before each test, so activities and faults
 * do not carry over.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { findRound } from '../../sandbox/world/rounds';
import { type Application, startApplication } from './application';

const ROUND = 2010105;

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());
beforeEach(() => application.sandbox.reset());

/**
 * Reads the world anew at each call, so that no test holds on to a company from before a reset.
 */
const company = () => application.sandbox.world.instances[0]!;

async function write(page: Page, field: string, text: string) {
  const box = page.getByRole('textbox', { name: field });
  await box.click();
  await box.fill(text);
}

/** Opens the form for a new activity in an empty module. */
async function makeInModule(type: string, title: string) {
  // With no other activities, the new one alone decides when the learner has completed the module.
  findRound(company(), ROUND).round.activities = [];
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
  });
  await page.getByRole('button', { name: 'Ativar área administrativa' }).last().click();
  const module = `competitionId=201&trackId=20101&roundId=${ROUND}`;
  await page.goto(`${application.address}/#/menu?editor=activity/add&${module}`);
  await page.getByTestId(`ActivityFormChoose__${type}`).click();
  await write(page, 'Nome', title);
  return page;
}

async function playAsLearner() {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  await page.getByText('Do grão à xícara').first().waitFor();
  await page.goto(`${application.address}/#/competition/201/round/${ROUND}`);
  return page;
}

test('an administrator saves a questionnaire after its third question failed, and a learner gets each question once', async () => {
  const page = await makeInModule('formulario', 'Como foi a visita?');
  // The line break is part of the test: the learner's heading must show the statement on two
  // lines.
  await write(page, 'Enunciado', 'Conte como foi.\nSem pressa.');
  await write(page, 'Pergunta 1', 'O que você viu?');
  await page.getByRole('button', { name: 'adicionar pergunta' }).click();
  await write(page, 'Pergunta 2', 'Voltaria?');
  await page.getByRole('combobox', { name: 'Tipo de pergunta 2' }).selectOption('Escala');
  await page.getByRole('button', { name: 'adicionar pergunta' }).click();
  await write(page, 'Pergunta 3', 'Com quem?');
  await page.getByRole('combobox', { name: 'Tipo de pergunta 3' }).selectOption('Alternativa');
  await write(page, 'Alternativa 3.1', 'Sozinha');
  await write(page, 'Alternativa 3.2', 'Com a equipe');

  const on = 'POST /api/*/activities/form/*/question';
  // The two faults work in sequence. The first matches two requests and merely delays them by a
  // millisecond, which uses it up; the second then answers the third request with 500. So
  // questions 1 and 2 are saved and question 3 fails.
  application.sandbox.faults.add({ on, times: 2, delay: 1 });
  application.sandbox.faults.add({ on, status: 500 });
  const confirm = page.getByTestId('Modal__BtnConfirm');
  await confirm.click();
  await page.locator('.NotificationItem--error').waitFor();
  // Looks up the last activity at each call, so the same function shows the state after the
  // failure and after the repetition.
  const questions = () => company().activities.at(-1)!.form_questions;
  expect(questions()).toHaveLength(2);
  // The second attempt may send only what is missing. If it sent everything again, the activity
  // would hold 2 + 3 = 5 questions instead of three.
  await confirm.click();
  // The button disappears with the form once saving has succeeded, so the world is read after
  // that.
  await confirm.waitFor({ state: 'detached' });
  expect(questions().map(({ question, form_choices }) => [question, form_choices.length])).toEqual([
    ['O que você viu?', 0],
    ['Voltaria?', 0],
    ['Com quem?', 2],
  ]);

  const learner = await playAsLearner();
  const statement = learner.getByRole('heading', { name: 'Conte como foi.' });
  expect(await statement.innerText()).toBe('Conte como foi.\nSem pressa.');
  await learner.getByRole('textbox').fill('Flores de café');
  // An exact match is needed, because a plain search for 2 would also find longer texts that
  // contain this digit.
  await learner.getByText('2', { exact: true }).click();
  await learner.getByText('Com a equipe').click();
  await learner.getByRole('button', { name: 'Confirmar' }).click();
  await learner.getByText('Módulo concluído!').waitFor();
});

test('an administrator adds a word to a game and tries it out, and a learner plays it', async () => {
  const page = await makeInModule('minigame', 'Frutas');
  await page.getByRole('button', { name: 'Selecionar' }).click();
  await page.getByText('Palavras certas').click();
  await page.getByRole('tab', { name: 'Parâmetros' }).click();
  await page
    .getByRole('group', { name: 'Palavras certas' })
    .getByRole('button', { name: 'Adicionar' })
    .click();
  // The added field is the third, after the two words that the game already has.
  await write(page, 'Palavra 3', 'Jabuticaba');
  await page.getByRole('tab', { name: 'Prévia' }).click();
  const preview = page.frameLocator('.ActivityFormMinigamePreview iframe');
  // The form has not been saved yet, so the new word must reach the preview from the form itself.
  await preview.getByRole('button', { name: 'Jabuticaba' }).click();
  await page.getByTestId('Modal__BtnConfirm').click();
  await page.getByTestId('Modal__BtnConfirm').waitFor({ state: 'detached' });

  const learner = await playAsLearner();
  const game = learner.frameLocator('.LudicIframe iframe');
  // Plays the saved game inside its frame. The added word is among those to click, so the test
  // stops here if saving has lost it.
  for (const word of ['Cenoura', 'Manga', 'Caju', 'Jabuticaba']) {
    await game.getByRole('button', { name: word }).click();
  }
  await learner.getByText('Módulo concluído!').waitFor();
});
