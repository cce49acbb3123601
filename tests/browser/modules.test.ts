/*
 * Takes a module through its whole life with two people. An administrator writes it with a
 * question and a free text, a learner answers, the administrator scores the text, and the learner
 * finds the result. Both pages stay open throughout, so each has to pick up what the other has
 * done. The same steps run for two companies whose module editors differ.
 */
import type { Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

/** Fields only accept text after they have the focus. */
async function write(field: Locator, text: string) {
  await field.click();
  await field.fill(text);
}

/**
 * Some ids contain dots, such as `alternatives.0.text`. After a `#`, the dots would be read as the
 * start of class names, so the id is compared as an attribute.
 */
const field = (page: Page, id: string) => page.locator(`[id="${id}"]`);
const openTab = (page: Page, name: RegExp) => page.getByRole('dialog').getByRole('tab', { name }).click();

async function confirm(page: Page) {
  await page.getByTestId('Modal__BtnConfirm').first().click();
  await page.locator('.Spinner').first().waitFor({ state: 'detached' });
}

/**
 * `fill` runs between the title and the save, for types that need more than a title. The module's
 * editor must already be open, as the activity is added from its tab.
 */
async function writeActivity(page: Page, type: string, title: string, fill?: () => Promise<void>) {
  await openTab(page, /^Atividades/);
  await page.getByTestId('RoundFormActivities__BtnAdd').click();
  await page.getByTestId(`ActivityFormChoose__${type}`).click();
  await write(field(page, 'title'), title);
  await fill?.();
  await confirm(page);
}

test.each([
  ['aurora', 'marina', 'ana', 'round', 201, 20102, 'Do grão à xícara'],
  ['veloz', 'camila', 'rafael', 'roundV2', 401, 40102, 'Direção segura'],
])(
  'with %s, an administrator writes a module and scores its answers, and the learner sees the result',
  async (customerId, author, learner, editor, environment, track, first) => {
    const page = await application.open(`/_sandbox/enter?customerId=${customerId}&login=${author}`, {
      isAdministrator: true,
      reducedMotion: 'reduce',
    });
    await page.getByRole('button', { name: 'Ativar área administrativa' }).last().click();
    await page.goto(
      `${application.address}/#/menu?editor=round/all&competitionId=${environment}&trackId=${track}`,
    );
    await page.getByTestId('RoundList__BtnAdd').click();
    await write(field(page, 'name'), 'Escrito hoje');
    // `editor` only chooses which fields are filled in. The address below the menu is the same for
    // both companies.
    if (editor === 'round') {
      // The period from 2020 to 2099 contains the present day, so the learner can open the module.
      await write(field(page, 'start_date'), '2020-01-01T08:00');
      await write(field(page, 'end_date'), '2099-12-31T08:00');
    } else {
      // The V2 editor doesn't allow a review by default, so switch it on.
      await field(page, 'allow_review_after_finishing_mission').check({ force: true });
    }
    await confirm(page);
    // Opens the saved module again, since its activities are added while it is being edited.
    await page
      .getByRole('row', { name: /Escrito hoje/ })
      .getByRole('button', { name: /^Editar/ })
      .click();

    await writeActivity(page, 'multipla_escolha', 'Qual é a certa?', async () => {
      await write(field(page, 'alternatives.0.text'), 'A errada');
      await write(field(page, 'alternatives.1.text'), 'A certa');
      await write(field(page, 'alternatives.2.text'), 'Outra errada');
      // Index 1 is "A certa", the answer that the learner picks below.
      await field(page, 'alternatives.1.is_correct').check({ force: true });
    });
    await writeActivity(page, 'dissertativa', 'Conte com suas palavras');

    const visitor = await application.open(`/_sandbox/enter?customerId=${customerId}&login=${learner}`);
    await visitor.getByText(first).first().waitFor();
    await visitor.goto(`${application.address}/#/competition/${environment}/track/${track}`);
    await visitor.getByRole('button', { name: /Escrito hoje/ }).click();
    await visitor.getByText('A certa', { exact: true }).click();
    await visitor.getByTestId('Activity__Confirm').click();
    await visitor.getByRole('textbox').fill('Assim foi o meu dia.');
    await visitor.getByTestId('Activity__Confirm').click();
    // The free text needs a person to score it, so there is no final result yet.
    await visitor.getByText('Suas respostas aguardam correção.').waitFor();
    await visitor.getByTestId('ActivityResult__Continue').click();

    await openTab(page, /^Tentativas/);
    const attempts = page.getByTestId('RoundFormAttempts');
    await attempts.getByText('Aguardando correção').waitFor();
    await openTab(page, /^Atribuir/);
    // Shows the answers to the free text, the only ones that wait for a score.
    await field(page, 'filterActivity').selectOption('Conte com suas palavras');
    const answer = page.getByRole('row', { name: /Assim foi/ });
    await write(answer.getByRole('spinbutton'), '80');
    await answer.getByRole('button', { name: 'Feedback' }).click();
    await write(page.getByLabel('Escreva o feedback'), 'Conte também do fim.');
    await confirm(page);
    await openTab(page, /^Tentativas/);
    // The score completes the attempt, so its state changes from waiting to approved.
    await attempts.getByText('Aprovado').waitFor();

    await visitor.reload();
    // The pattern needs both the title and the new state in the button's name, so it only matches
    // once the result has arrived.
    await visitor.getByRole('button', { name: /Escrito hoje.*Aprovado/ }).click();
    await visitor.getByRole('button', { name: 'Próximo' }).click();
    await visitor.getByText('Conte também do fim.').waitFor();
    // The right choice counts 100 and the text got 80, so the mean is (100 + 80) / 2 = 90.
    await expect.poll(() => visitor.locator('.ActivitySideMenu').innerText()).toContain('90');
  },
);
