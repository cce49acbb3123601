/*
 * Checks in a browser that a refund returns the coins and takes back the bought item, but leaves
 * the item that an achievement gave for the purchase. An administrator first puts a hat on sale
 * and sets up a reward for a first purchase. Both must be saved before the learner buys the hat,
 * after which the administrator undoes the sale. The helpers work through the administration's
 * forms, while the test reads coins and avatar straight from the sandbox's records.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { adminProfile } from '../../sandbox/seed/adminProfiles';
import { HATS } from '../../sandbox/wardrobe/accessories';
import { portrait, strip } from '../../sandbox/wardrobe/drawing';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

const PAULO = 114;
/**
 * Id under which the avatar lists the item that the pages call Cachecol.
 */
const SCARF = 1101;
/**
 * One drawing supplies both pictures of the new hat, the thumbnail and the sprite.
 */
const drawing = HATS.chapeu_palha!;

/**
 * Returns only when the field offers its picture for viewing, so a form isn't saved while the
 * upload is still running.
 */
async function upload(page: Page, field: string, picture: string) {
  await page.getByRole('button', { name: `Importar ${field}` }).click();
  // Gives the content to the input directly, so no file chooser opens and no file has to exist on
  // disk.
  await page
    .locator('input[type=file]')
    .setInputFiles({ name: 'chapeu.png', mimeType: 'image/png', buffer: Buffer.from(picture) });
  await page.getByRole('button', { name: 'Enviar' }).click();
  await page.getByRole('button', { name: `Visualizar ${field}` }).waitFor();
}

async function write(page: Page, field: string, text: string) {
  // Fields stay read-only until they have the focus, so that password managers don't fill them.
  await page.getByRole('textbox', { name: field }).click();
  await page.getByRole('textbox', { name: field }).fill(text);
}

/**
 * Waits for the success message, so that callers go on only after the service has accepted the
 * form.
 */
const confirm = async (page: Page) => {
  await page.getByTestId('Modal__BtnConfirm').last().click();
  await page.locator('.NotificationItem--success').last().waitFor();
};

async function makeHat(page: Page) {
  await page.goto(`${application.address}/#/menu?editor=ItemStoreManagement&competitionId=201`);
  await page.getByRole('button', { name: 'Chapéu', exact: true }).click();
  // This hat is already in the store, so its name shows that the list has loaded.
  await page.getByText('Coroa', { exact: true }).first().waitFor();
  await page.getByTestId('StoreItemList__BtnAdd').click();
  await page.getByRole('button', { name: 'criar novo item' }).click();
  await write(page, 'Nome', 'Chapéu de sol');
  await page.getByRole('combobox', { name: 'Categoria' }).selectOption('Chapéu');
  await upload(page, 'Miniatura', portrait([{ drawing, color: 'e0a040' }]));
  await upload(page, 'Sprite', strip(drawing));
  await page.getByRole('tab', { name: 'Neste ambiente' }).click();
  const price = page.getByRole('spinbutton', { name: 'Moedas' });
  // Empties the field first, because pressSequentially adds to the text that is there.
  await price.fill('');
  // Types key by key, as a person would, to see what the field makes of a decimal comma: 20,5 has
  // to become 20.5.
  await price.pressSequentially('20,5');
  // Doesn't call confirm, because a refused price brings no success message.
  await page.getByTestId('Modal__BtnConfirm').last().click();
  await page.getByText('Digite um número inteiro.').waitFor();
  expect(await price.inputValue()).toBe('20.5');
  await price.fill('25');
  await confirm(page);
  await page.getByText('Chapéu de sol', { exact: true }).first().waitFor();
}

async function rewardFirstPurchase(page: Page) {
  await page.goto(`${application.address}/#/menu?editor=achievement/add`);
  await write(page, 'Nome', 'Boa compra');
  await write(page, 'Descrição', 'Comprou pela primeira vez.');
  await page.getByRole('button', { name: 'Importar Ícone' }).click();
  await page.getByRole('tab', { name: 'Biblioteca de mídia' }).click();
  await page.getByRole('button', { name: 'achievement43.png' }).click();
  await page.getByRole('button', { name: 'Visualizar Ícone' }).waitFor();
  await page.getByRole('combobox', { name: 'Critério' }).selectOption('Primeira compra na loja');
  await page.getByRole('combobox', { name: 'Ambiente' }).click();
  await page.getByRole('option', { name: 'Do grão à xícara' }).click();
  // Closes the list of environments, which stays open after a choice, before the next button is
  // used.
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'adicionar item' }).click();
  await page.getByRole('combobox', { name: 'Selecione' }).click();
  await page.getByRole('option', { name: 'Cachecol' }).click();
  // With force, Playwright skips its check that the box itself can receive the click.
  await page.getByRole('checkbox', { name: 'Vestir?' }).check({ force: true });
  await confirm(page);
}

test('an administrator refunds a hat, and the scarf that the purchase unlocked stays', async () => {
  const { accounts, admin_profiles, store_items } = application.sandbox.world.instances[0]!;
  // Gives Paulo only the two rights that this test needs.
  admin_profiles.push(adminProfile(9, 'Loja', ['ItemStoreManagement', 'AchievementManagement']));
  accounts.find(({ user_id }) => user_id === PAULO)!.admin_profile_ids = [9];
  // This is the sandbox's own record, so later reads show what the purchase and the refund have
  // changed. The coins below are a number copied before the purchase.
  const ana = accounts.find(({ user_id }) => user_id === 101)!;
  const { coins } = ana;
  // A function, because the avatar's items must be read anew after each step.
  const worn = () => ana.avatar?.items.map(({ id }) => id);

  const admin = await application.open('/_sandbox/enter?customerId=aurora&login=paulo', {
    isAdministrator: true,
  });
  await admin.getByRole('button', { name: 'Ativar área administrativa' }).click();
  await makeHat(admin);
  // The new hat is the last item at this point, since nothing else has been added after makeHat.
  const hat = store_items.at(-1)!.item_id;
  await rewardFirstPurchase(admin);

  const learner = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  await learner.goto(`${application.address}/#/competition/201/store`);
  await learner.getByRole('button', { name: 'Chapéu', exact: true }).click();
  await learner.getByRole('button', { name: /Chapéu de sol/ }).click();
  await learner.getByRole('dialog').getByRole('button', { name: 'Confirmar' }).click();
  const unlocked = learner.getByRole('dialog', { name: 'Item desbloqueado!' });
  await unlocked.getByText('Cachecol').waitFor();
  await unlocked.getByRole('button', { name: 'Confirmar' }).click();
  await unlocked.waitFor({ state: 'detached' });
  expect(ana.coins).toBe(coins - 25);
  // The avatar may wear other things too, so only these two ids are required, in any order.
  expect(worn()).toEqual(expect.arrayContaining([hat, SCARF]));

  // After the reload, the list of the store's items is open.
  await admin.reload();
  // The button's name includes the number of sales, so finding it also shows that the purchase was
  // counted once.
  await admin.getByRole('button', { name: /1 venda.*Chapéu de sol/ }).click();
  await admin.getByRole('button', { name: 'estornar compra' }).click();
  await admin.getByText('Assim fica o avatar.').waitFor();
  // Clicks twice in quick succession to check that one refund is made. A second one would leave
  // the learner with 25 coins more than at the start.
  await admin.getByTestId('Modal__BtnConfirm').last().dblclick();
  await admin.getByText('Não há compras realizadas para o item selecionado').waitFor();
  expect(ana.coins).toBe(coins);
  expect(worn()).toContain(SCARF);
  expect(worn()).not.toContain(hat);
});
