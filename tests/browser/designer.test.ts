/*
 * Draws a track's map as an administrator, uses it as a learner on a phone, and opens it again to
 * see whether it was kept. Both people have their own page and meet only in the sandbox, so the
 * learner gets what was saved and not what the designer shows. The designer's buttons and fields
 * are outside the preview's iframe, so the tests act on one and read the other. Saving takes two
 * steps in this order: the designer's own button hands trilha.zip to the form, and then the form
 * is confirmed.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

/**
 * Looks the instance up at each call, in case a reset has replaced the world.
 */
const aurora = () => application.sandbox.world.instances.find(({ customer_id }) => customer_id === 'aurora')!;
beforeEach(() => {
  application.sandbox.reset();
  // The learner has to find the module not yet started. This follows the reset, which could bring
  // attempts back.
  aurora().attempts = [];
});

/**
 * Switches the V2 screens of the administration on or off. Only these can replace a track's map by a new
 * one.
 */
const offerNewerScreens = (enabled: boolean) => {
  const id = 'enable_new_environment_screen';
  aurora().settings.find(({ setting_id }) => setting_id === id)!.enabled = enabled;
};

const TRACK = 21501;

async function openAdministration(): Promise<Page> {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  await page.getByRole('button', { name: 'Ativar área administrativa' }).click();
  return page;
}

/**
 * Needs a page in which the administrator has already entered, so `openAdministration` comes
 * first.
 */
async function openDesigner(page: Page) {
  const query = `editor=trackV2/edit&competitionId=215&trackId=${TRACK}&tab=2`;
  await page.goto(`${application.address}/#/menu?${query}`);
  await page.getByRole('button', { name: 'editar', exact: true }).click();
}

/** Finds the designer's own button, because the form below the designer has one with the same name. */
const confirmOf = (page: Page) =>
  page.getByRole('dialog', { name: 'Editor de trilhas' }).getByRole('button', { name: 'Confirmar' });

test('learners use a map that an administrator has drawn, and it opens again unchanged', async () => {
  offerNewerScreens(true);
  const page = await openAdministration();
  // Without `exact`, a name such as "Sim" would match every button whose name contains it, in
  // upper or lower case.
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const write = (name: string, value: string) =>
    page.getByRole('spinbutton', { name, exact: true }).fill(value);
  const showLayers = () => page.getByRole('tab', { name: 'Botões' }).click();
  const preview = page.frameLocator('iframe[title="TrackEditorPreview"]');

  await openDesigner(page);
  await press('Desfazer edição');
  await press('Sim');
  // The new pins are chosen by their numbers, so the old ones have to be gone before the first is
  // added.
  await expect.poll(() => preview.locator('.pin').count()).toBe(0);
  await press('Plano de fundo (1)');
  await page.getByLabel('Alterar plano de fundo').setInputFiles('public/images/thumb_menu_top.png');
  await showLayers();
  await press('Novo botão');
  await press('Barra de progresso');
  for (const [name, x] of [
    ['Pino (1)', '100'],
    ['Pino (2)', '300'],
    ['Pino (3)', '500'],
  ] as const) {
    await showLayers();
    await press('Novo botão');
    await press(name);
    await write('X', x);
    await write('Y', '120');
  }
  // The third pin was added last and is still selected, so it gets this action.
  await page.getByRole('combobox', { name: 'Ação' }).selectOption('Ir para trilha...');
  await write('Id da trilha', '21502');

  // From here on, changes apply to the places on phones and leave X and Y from above alone.
  await press('Celular');
  const pin = preview.getByRole('button', { name: 'Pino (3)' });
  // The pin is held 10 pixels from its corner and dropped at 210 and 310, so its corner lands at
  // 200 and 300.
  await pin.dragTo(preview.locator('#container'), {
    sourcePosition: { x: 10, y: 10 },
    targetPosition: { x: 210, y: 310 },
  });
  await expect
    .poll(() => pin.evaluate((element) => element.style.cssText))
    .toContain('left: 200px; top: 300px');
  await confirmOf(page).click();
  await page.getByText('trilha.zip').waitFor();
  // The designer has closed, so the form's button is the one that is left with this name.
  await press('Confirmar');
  await page.getByText('trilha.zip').waitFor({ state: 'detached' });

  // The learner's page is opened with the newer screens off, so the map has to work without them.
  offerNewerScreens(false);
  const learner = await application.open('/_sandbox/enter?customerId=aurora&login=nara', {
    viewport: { width: 360, height: 640 },
    hasTouch: true,
    isMobile: true,
  });
  await learner.getByText('Expedição do café').first().waitFor();
  await learner.goto(`${application.address}/#/competition/215/track/${TRACK}`);
  const map = learner.frameLocator('iframe[title="Volta ao mundo do café"]');
  await map.getByRole('button', { name: 'Desembarque, Não iniciado' }).waitFor();
  // Nobody has set the places of the first two pins on phones.
  const places = await map
    .locator('.pin')
    .evaluateAll((pins: HTMLElement[]) => pins.map(({ style }) => [style.left, style.top]));
  // X is scaled by 0.58 for the first two pins, from 100 to 58 and from 300 to 174, and their
  // equal Y of 120 gives the same 178. The third keeps its place from the drag.
  expect(places).toEqual([
    ['58px', '178px'],
    ['174px', '178px'],
    ['200px', '300px'],
  ]);
  await map.getByRole('button', { name: 'Desembarque, Não iniciado' }).press('Enter');
  await learner.getByText('Olhar, sorrir e dizer que já atende').click();
  await learner.getByTestId('Activity__Confirm').click();
  await learner.getByRole('button', { name: 'OK' }).click();
  await learner.getByTestId('ActivityResult__Continue').click();
  // The map takes over the new state without a reload.
  await map.getByRole('button', { name: 'Desembarque, Aprovado' }).waitFor();
  await expect.poll(() => map.getByRole('progressbar').getAttribute('aria-valuenow')).not.toBe('0');
  await map.getByRole('button', { name: /^Ir para a trilha/ }).press('Enter');
  await learner.waitForURL(/track\/21502/);

  await openDesigner(page);
  await press('Celular');
  // `pin` is searched for anew at each use, so it finds the button in the newly opened preview.
  // The phone view has to be chosen first, because the other one has its own places.
  expect(await pin.evaluate((element) => element.style.cssText)).toContain('left: 200px; top: 300px');
  await press('Pino (3)');
  expect(await page.getByRole('spinbutton', { name: 'Id da trilha' }).inputValue()).toBe('21502');
});

test('a map that can’t be loaded isn’t replaced', async () => {
  const page = await openAdministration();
  application.sandbox.faults.add({ on: 'GET /api/filemanagerurl/geturl', status: 503 });
  await openDesigner(page);
  const again = page.getByRole('button', { name: 'Tentar de novo' });
  await again.waitFor();
  // With no map loaded, confirming would put an empty one in the place of the stored one.
  expect(await confirmOf(page).isDisabled()).toBe(true);
  // The fault has to go before the second try, which would otherwise meet it again.
  application.sandbox.faults.clear();
  await again.click();
  // The ninth pin belongs to the stored map, so its button shows that this map has been loaded and
  // not an empty one.
  await page.getByRole('button', { name: 'Pino (9)', exact: true }).waitFor();
  expect(await confirmOf(page).isDisabled()).toBe(false);
});
