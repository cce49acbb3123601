/*
 * Takes a recognition through its whole course: an administrator sets up the module with rules for
 * points and coins, one learner thanks another, and the administrator approves it. After each
 * step, the test compares what both learners own in the simulated world with the rules. The
 * administrator's page stays open throughout and is used again for the approval.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { findByLogin } from '../../sandbox/world/people';
import { findRound } from '../../sandbox/world/rounds';
import { type Application, startApplication } from './application';

const ROUND = 2010105;
const THANKS = 'Obrigada por abrir a loja no domingo.';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

/**
 * Other lookups go through this function, so they read the present state of the world rather than
 * a copy.
 */
const company = () => application.sandbox.world.instances[0]!;

/** A person's points from the module, and all of their coins. */
function gainsOf(login: string) {
  // The points are undefined while the person has no attempt at the module. An account, in
  // contrast, must exist, or reading the coins throws.
  const { user_id } = findByLogin(company(), login)!;
  return {
    points: company().attempts.find((attempt) => attempt.round_id === ROUND && attempt.user_id === user_id)
      ?.points,
    coins: company().accounts.find((account) => account.user_id === user_id)!.coins,
  };
}

async function enter(login: string): Promise<Page> {
  const page = await application.open(`/_sandbox/enter?customerId=aurora&login=${login}`);
  await page.getByText('Do grão à xícara').first().waitFor();
  await page.goto(`${application.address}/#/competition/201/round/${ROUND}`);
  return page;
}

test('an empty module becomes a module of recognitions; an approved recognition gives both people their points', async () => {
  // Empties the module and removes its coins, so that people only get coins for messages.
  Object.assign(findRound(company(), ROUND).round, { activities: [], number_of_coins: '0' });
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  await page.getByRole('button', { name: 'Ativar área administrativa' }).last().click();
  const module = `competitionId=201&trackId=20101&roundId=${ROUND}`;
  await page.goto(`${application.address}/#/menu?editor=activity/add&${module}`);
  await page.getByTestId('ActivityFormChoose__acknowledgement').click();
  await page.locator('#title').click();
  await page.locator('#title').fill('Valeu por hoje');
  await page.locator('#statement').fill('Quem ajudou você?');
  await page.getByTestId('Modal__BtnConfirm').click();

  // Each key is also the id of a form field, which the loop below uses to fill it in. The four
  // rewards differ except for the sender's single coin and the limit of one, so a mix-up of sender
  // and receiver shows in the sums.
  const rules = {
    number_of_acknowledgements_sent: 1,
    points_per_acknowledgement_sent: 7,
    coins_per_acknowledgement_sent: 1,
    points_per_acknowledgement_received: 9,
    coins_per_acknowledgement_received: 3,
  };
  for (const [name, value] of Object.entries(rules)) await page.locator(`#${name}`).fill(String(value));
  await page.locator('#target_audience_id').selectOption('competition');
  // With moderation, the sender is rewarded at once, but the receiver has to wait for the
  // approval.
  await page.locator('#round_acknowledgement_type_id').selectOption('moderated');
  await page.getByTestId('Modal__BtnConfirm').click();
  await page.getByTestId('Modal__BtnConfirm').waitFor({ state: 'detached' });

  // People may own coins already, so the checks below add to these amounts. Points come from this
  // module alone and are compared as they are.
  const before = { ana: gainsOf('ana'), nara: gainsOf('nara') };
  const ana = await enter('ana');
  await ana.getByRole('button', { name: 'Escrever reconhecimento (1)' }).click();
  // The keys go to whatever has the focus, so opening the form must focus the search for a person,
  // and choosing one must focus the message.
  await ana.keyboard.type('nara');
  await ana.getByRole('option', { name: 'Nara Pires' }).click();
  await ana.keyboard.type(THANKS);
  await ana.getByRole('button', { name: 'Enviar' }).click();
  // The message appears in the list once it has been sent; before that, the world could still hold
  // the old amounts.
  await ana.locator('.AcknowledgementItem', { hasText: THANKS }).waitFor();
  expect(gainsOf('ana')).toEqual({ points: 7, coins: before.ana.coins + 1 });
  // Nara gets nothing yet, because her part depends on the approval.
  expect(gainsOf('nara').coins).toBe(before.nara.coins);

  const chosen = `competitionId=201&trackId=20101&acknowledgementRoundId=${ROUND}`;
  await page.goto(`${application.address}/#/menu?editor=AcknowledgementEmbbeded&${chosen}`);
  await page.getByRole('button', { name: /^Aprovar/ }).click();
  // The changed status shows that the approval has been processed, so the gains can be read.
  await page.getByRole('cell', { name: 'Aprovado' }).waitFor();
  expect(gainsOf('nara')).toEqual({ points: 9, coins: before.nara.coins + 3 });
  const nara = await enter('nara');
  // The receiver finds her 9 points next to the message itself.
  await nara.locator('.AcknowledgementItem', { hasText: THANKS }).getByText('9').waitFor();
});
