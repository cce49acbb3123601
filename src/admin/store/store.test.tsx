/*
 * Plays through the store's administration in the rendered interface: each test opens an address
 * for store 201, acts as an administrator would, and compares the screen or the sandbox's records
 * with what is expected. A new `world` starts before each test and closes after it, so tests may
 * change its records directly. Faults added to the sandbox make a matching request fail or lose
 * its response, which shows how saving recovers.
 */
import { cleanup, screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * These helpers are functions because `world` is replaced before each test, and because they must
 * see the records as they are at the time of the call.
 */
const instance = () => world.sandbox.world.instances[0]!;
const store = () => instance().environments.find(({ record }) => record.competition_id === 201)!.store;
const placeOf = (id: number) => store().items.find(({ item_id }) => item_id === id);
const accountOf = (userId: number) => instance().accounts.find(({ user_id }) => user_id === userId)!;

const open = (address: string) =>
  openAdministration(world, 'marina', `#/menu?editor=ItemStoreManagement&competitionId=201${address}`);
type User = ReturnType<typeof open>;
/**
 * Takes the last button, since several dialogs can be open at once and the newest comes last in
 * the document.
 */
const confirm = (user: User) => user.click(screen.getAllByTestId('Modal__BtnConfirm').at(-1)!);
const agree = async (user: User) =>
  user.click(within(await screen.findByRole('alertdialog')).getByRole('button', { name: 'Confirmar' }));

test('a new item that could not be added to its tab is added by the next Confirm, and not created again', async () => {
  // Hits the request that puts the item into its tab, not the one that creates it, so the item
  // exists but has no place. It is used up by one request, as the second Confirm succeeds.
  world.sandbox.faults.add({ on: 'PUT /api/*/items/*', status: 500 });
  const user = open('&storeItemAction=new&tabId=20106');
  await user.click(await screen.findByRole('button', { name: 'criar novo item' }));
  await user.type(await screen.findByRole('textbox', { name: /^Nome/ }), 'Xícara');
  await user.selectOptions(screen.getByRole('combobox', { name: 'Tipo' }), 'Produtos');
  await user.click(await screen.findByRole('button', { name: 'Importar Miniatura' }));
  // The accent and the capital extension are deliberate input: the stored address below must be
  // built from the item's key and not from this name.
  const picture = new File(['picture'], 'Xícara.PNG', { type: 'image/png' });
  await user.upload(document.querySelector<HTMLInputElement>('input[type=file]')!, picture);
  await user.click(screen.getByRole('button', { name: 'Enviar' }));
  // The preview button shows that the upload is done; confirming earlier would send the form
  // without its picture.
  await screen.findByRole('button', { name: /Visualizar/ });
  const count = instance().store_items.length;
  await confirm(user);
  await waitFor(() => expect(instance().store_items).toHaveLength(count + 1));
  const { item_id, key, thumb_url, label } = instance().store_items.at(-1)!;
  expect(label).toMatchObject({
    key: expect.stringMatching(/^item_\w{20}$/),
    languages: [{ text: 'Xícara' }],
  });
  expect(thumb_url).toContain(`/items/store/${key}_thumb.png`);
  // Wait for saving to end first. Before that, a missing place could merely mean that the request
  // is still under way.
  await waitFor(() => expect(screen.queryByRole('status', { name: /Carregando/ })).toBeNull());
  expect(placeOf(item_id)).toBeUndefined();

  await confirm(user);
  await waitFor(() =>
    expect(placeOf(item_id)).toMatchObject({ price: 10, quantity_in_stock: 10, max_amount_per_user: 1 }),
  );
  // Still one more than at the start: the second Confirm reused the item created by the first.
  expect(instance().store_items).toHaveLength(count + 1);
});

test('a stock below the number of sold items is refused, and a product without a stock keeps none', async () => {
  const user = open('&storeItemAction=edit&tabId=20106&storeItemId=9003');
  await user.click(await screen.findByRole('tab', { name: 'Neste ambiente' }));
  const stock = screen.getByRole('spinbutton', { name: /estoque/ });
  await user.clear(stock);
  // Item 9003 has been sold before, so 0 lies below its sales.
  await user.type(stock, '0');
  await confirm(user);
  await screen.findByText('O estoque não pode ser menor que a quantidade já vendida.');
  await user.clear(stock);
  await user.type(stock, '5');
  await confirm(user);
  // The limit per user wasn't touched and must stay null instead of turning into 0 or a default.
  await waitFor(() =>
    expect(placeOf(9003)).toMatchObject({ quantity_in_stock: 5, max_amount_per_user: null, price: 200 }),
  );
});

test.each([
  ['of the platform', 20102, 708],
  ['that learners do not see', 20104, 1101],
  ['without a limit', 20106, 9001],
])('an untouched Confirm leaves an item %s unchanged', async (_, tabId, id) => {
  // The sandbox changes its records in place, so a deep copy is needed; a mere reference would be
  // compared with itself.
  const before = structuredClone([store(), instance().store_items]);
  const user = open(`&storeItemAction=edit&tabId=${tabId}&storeItemId=${id}`);
  await screen.findByRole('textbox', { name: /^Nome/ });
  await confirm(user);
  // The form closes once saving has succeeded, so the comparison after this sees the final
  // records.
  await waitFor(() => expect(screen.queryByTestId('editorStoreItemForm')).toBeNull());
  expect([store(), instance().store_items]).toEqual(before);
});

test('items stored without a name for their pictures get one each', async () => {
  const items = instance().store_items.filter(({ item_id }) => [9001, 9003].includes(item_id));
  // The name is stored twice, in the item and in its label, so both are cleared.
  for (const item of items) Object.assign(item, { key: '', label: { ...item.label, key: '' } });
  for (const { item_id } of items) {
    const user = open(`&storeItemAction=edit&tabId=20106&storeItemId=${item_id}`);
    await screen.findByRole('textbox', { name: /^Nome/ });
    await confirm(user);
    await waitFor(() => expect(screen.queryByTestId('editorStoreItemForm')).toBeNull());
    // Unmounts the first form, or the queries of the next round could find its fields.
    cleanup();
  }
  // Two items still without a name would both count as 'none' and leave a set of 1, and so would
  // two items sharing one name.
  expect(new Set(items.map(({ key }) => key || 'none')).size).toBe(2);
  expect(new Set(items.map(({ label }) => label.key || 'none')).size).toBe(2);
});

test('an item that was moved is in its new tab, though the response was lost', async () => {
  const user = open('&storeItemAction=edit&tabId=20106&storeItemId=9002');
  await user.click(await screen.findByRole('tab', { name: 'Neste ambiente' }));
  await user.selectOptions(screen.getByRole('combobox', { name: /aba/ }), 'Novidades');
  // `lose` drops the response and not the request: the item has moved, but the form isn't told. It
  // must find that out and close all the same.
  world.sandbox.faults.add({ on: 'PUT /api/*/competitions/*', lose: true });
  await confirm(user);
  await waitFor(() => expect(screen.queryByTestId('editorStoreItemForm')).toBeNull());
  expect(placeOf(9002)).toMatchObject({ avatar_store_tab_id: 20108, price: 120 });
});

test('saving an item that another administrator has moved meanwhile fails and changes nothing', async () => {
  const user = open('&storeItemAction=edit&tabId=20106&storeItemId=9002');
  await screen.findByDisplayValue('Caneca esmaltada');
  // Moves the item behind the form's back. This has to wait until the form has loaded, or it would
  // open with the item already gone from tab 20106.
  placeOf(9002)!.avatar_store_tab_id = 20108;
  // Copied after the move, so that the move itself doesn't count as a change.
  const before = structuredClone([store(), instance().store_items]);
  await confirm(user);
  await screen.findByText(/não existe mais|não foi encontrado/);
  // `getByDisplayValue` throws if nothing matches, so this line checks that the form is still open
  // with its input.
  screen.getByDisplayValue('Caneca esmaltada');
  expect([store(), instance().store_items]).toEqual(before);
});

test('deleting selected items keeps those that were bought', async () => {
  const user = open('&tab=20106');
  // The first checkbox selects the whole list: of three items, one is deleted and two are reported
  // as kept.
  await user.click((await screen.findAllByRole('checkbox'))[0]!);
  await user.click(screen.getByTestId('StoreItemList__BtnDelete'));
  await agree(user);
  await screen.findByText(/^2 item.* não excluído/);
  expect([9001, 9002, 9003].filter(placeOf)).toEqual([9001, 9003]);
});

test('a tab can be removed once it is empty', async () => {
  // Without the two items that were bought, only 9002 is left, which can be deleted.
  store().items = store().items.filter(({ item_id }) => item_id !== 9001 && item_id !== 9003);
  const user = open('&tab=20106');
  await user.click((await screen.findAllByRole('checkbox'))[0]!);
  // The tab still holds an item here, so it can't be removed yet.
  expect(screen.queryByRole('button', { name: 'Remover aba' })).toBeNull();
  await user.click(screen.getByTestId('StoreItemList__BtnDelete'));
  await agree(user);
  // Appears without opening the page again, because deleting items also reloads the tabs.
  await screen.findByRole('button', { name: 'Remover aba' });
});

test('renaming a tab keeps its names in other languages', async () => {
  const user = open('&tab=20102');
  await user.click(await screen.findByRole('button', { name: 'Editar aba' }));
  const name = screen.getByRole('textbox', { name: /Nome da aba/ });
  await user.click(name);
  await user.clear(name);
  await user.type(name, 'Cabeça{Enter}');
  await screen.findByRole('button', { name: 'Cabeça' });
  // Only the first language was edited, so the other two texts must come through the save
  // unchanged.
  expect(store().tabs[1]?.languages.map(({ text }) => text)).toEqual(['Cabeça', 'Hats', 'Sombreros']);
});

test('copying items from another store leaves out those that the store has', async () => {
  const other = instance().environments.find(({ record }) => record.competition_id === 202)!.store;
  // Item 1101 is put into the other store at a price of 33 and, in the next line, taken out of
  // this one, so it can be copied. The other clothes are in both stores and must not be offered.
  other.items.push({ ...other.items[0]!, item_id: 1101, price: 33 });
  store().items = store().items.filter(({ item_id }) => item_id !== 1101);
  const user = open('&storeItemAction=new&tabId=20104');
  await user.click(await screen.findByRole('button', { name: /reutilizar/ }));
  const environments = screen.getByRole('combobox', { name: 'Selecione o ambiente' });
  // The choice of environment stays disabled until it can be used, and so does the choice of tab
  // below; selecting earlier would have no effect.
  await waitFor(() => expect(environments).toHaveProperty('disabled', false));
  await user.selectOptions(environments, 'Atendimento que acolhe');
  const tabs = screen.getByRole('combobox', { name: 'Selecione a aba' });
  await waitFor(() => expect(tabs).toHaveProperty('disabled', false));
  await user.selectOptions(tabs, 'Roupa');
  await screen.findByText('Cachecol');
  expect(screen.queryByText('Traje espacial')).toBeNull();
  await user.click(screen.getAllByRole('checkbox').at(-1)!);
  await user.click(screen.getByRole('button', { name: /Reutilizar itens/ }));
  // A price of 33 shows that the item came with the other store's price.
  await waitFor(() => expect(placeOf(1101)).toMatchObject({ price: 33, avatar_store_tab_id: 20104 }));
});

test('a purchase is refunded once, also if the response was lost', async () => {
  // Destructuring copies the number, so it keeps the balance from before the refund.
  const { coins } = accountOf(101);
  const user = open('&tab=20106');
  await user.click(await screen.findByRole('button', { name: /venda.*Avental/ }));
  await user.click(await screen.findByRole('button', { name: /estornar compra/ }));
  await screen.findByText('Estornar item?');
  // Added just before confirming, so that it meets the request that returns the coins.
  world.sandbox.faults.add({ on: 'DELETE /api/*/users/*', lose: true });
  await confirm(user);
  await screen.findByText(/Não há compras/);
  // The coins come back exactly once: if the lost response led to a second refund, the balance
  // would have risen by 400.
  expect(accountOf(101).coins).toBe(coins + 200);
});
