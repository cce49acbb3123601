/*
 * Follows three contents of a competition from the administrator's editor to a learner: a blog
 * post, a file and a subject for questions. Each editor opens over the page that shows its
 * content, so the test sees whether that page takes up the change without a reload. Then a learner
 * signs in and uses all three, and the sandbox's world shows which mail went out and how often the
 * post was stored. The learner's half relies on the titles, file and address written in the first
 * half.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

test('what an administrator edits beside the tracks shows on the page beneath at once, and reaches learners', async () => {
  const { sandbox, address, open } = application;
  const marina = await open('/_sandbox/enter?customerId=aurora&login=marina', { isAdministrator: true });
  await marina.getByRole('button', { name: 'Ativar área administrativa' }).click();
  const confirm = marina.getByTestId('Modal__BtnConfirm');
  // Two steps, because the page must already show its old content when the editor opens. Only the
  // part after the # differs, so the second step doesn't load the document again, and a new entry
  // can only appear if the page beneath is told about it.
  const openOver = async (page: string, editor: string) => {
    await marina.goto(`${address}/#/competition/202/${page}`);
    await marina.goto(`${address}/#/competition/202/${page}?editor=${editor}&competitionId=202`);
  };
  async function write(field: string, text: string) {
    await marina.getByLabel(field).first().click();
    await marina.getByLabel(field).first().fill(text);
  }

  await openOver('blog', 'blog/add');
  await write('Título', 'Salão cheio, cabeça fria');
  await marina.getByRole('combobox', { name: 'Categoria' }).selectOption('Preparo');
  await marina.getByRole('textbox', { name: /^Post/ }).fill('Respire antes do próximo pedido.');
  // Hits up to nine attempts to send the post, and the editor still has to finish. The count at
  // the end of the test makes sure that repeated attempts don't store the post more than once.
  sandbox.faults.add({ on: 'POST /api/*/blog/posts', lose: true, times: 9 });
  await confirm.click();
  await confirm.waitFor({ state: 'detached' });
  await marina.getByText('Salão cheio, cabeça fria').first().waitFor();

  await openOver('complementarymaterial', 'matcomp/add');
  await write('Nome', 'Roteiro do salão');
  await marina.getByRole('button', { name: 'Importar' }).click();
  const file = { name: 'roteiro.txt', mimeType: 'text/plain', buffer: Buffer.from('Sorria primeiro.') };
  await marina.locator('.MediaLibrary input[type=file]').setInputFiles(file);
  await marina.locator('.MediaLibrary').getByRole('button', { name: 'Enviar' }).click();
  // This button shows that the uploaded file has been taken over. Confirming earlier could save
  // the material without it.
  await marina.getByRole('button', { name: 'Visualizar' }).waitFor();
  await confirm.click();
  await confirm.waitFor({ state: 'detached' });
  await marina.getByRole('button', { name: 'Roteiro do salão' }).waitFor();

  await openOver('directchannel', 'wiki/edit');
  await marina.getByRole('button', { name: 'Adicionar Perguntas com o assunto' }).click();
  // Typed without choosing a field, so the new row has to take the focus. Enter completes the
  // subject before its address is filled in.
  await marina.keyboard.type('Escala');
  await marina.keyboard.press('Enter');
  await write('Avisar por e-mail', 'escala@aurora.example');
  await confirm.click();
  await confirm.waitFor({ state: 'detached' });

  const ana = await open('/_sandbox/enter?customerId=aurora&login=ana');
  await ana.goto(`${address}/#/competition/202/blog`);
  await ana.getByRole('link', { name: 'Salão cheio, cabeça fria' }).click();
  await ana.getByText('Respire antes do próximo pedido.').waitFor();

  await ana.goto(`${address}/#/competition/202/complementarymaterial`);
  // The wait and the click start together, because the window may open before the click returns.
  const [page] = await Promise.all([
    ana.waitForEvent('popup'),
    ana.getByRole('button', { name: 'Roteiro do salão' }).click(),
  ]);
  await page.getByText('Sorria primeiro.').waitFor();

  await ana.goto(`${address}/#/competition/202/directchannel`);
  const ask = ana.getByRole('region', { name: 'Faça sua pergunta' });
  await ask.getByRole('textbox').fill('Quem abre a loja no domingo?');
  await ask.getByLabel('Tipo').selectOption('Dúvida');
  await ask.getByLabel('Assunto').selectOption('Escala');
  await ask.getByRole('button', { name: 'Enviar' }).click();
  // The subject "Escala" leads the question to the address entered with it. The whole list is
  // compared, so a second mail would fail too.
  await expect.poll(() => sandbox.world.mails.map(({ to }) => to)).toEqual(['escala@aurora.example']);

  // Relies on Café Aurora being the first company of the world.
  const { posts } = sandbox.world.instances[0]!.blog;
  expect(posts.filter(({ title }) => title === 'Salão cheio, cabeça fria')).toHaveLength(1);
});
