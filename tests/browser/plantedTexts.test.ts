import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());
beforeEach(() => application.sandbox.reset());

const POST = '/#/competition/201/blog/75';

/** Lets a colleague write the text of a post. */
function plant(text: string) {
  const { posts } = application.sandbox.world.instances[0]!.blog;
  posts.find(({ post_id }) => post_id === 75)!.post = text;
}

test('people sign out, whatever ids a text has', async () => {
  plant('<a id="orvaneShell" href="#">a</a><p id="navigation">Fim do texto</p>');
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  // Browsers without this function take the element with its name for it.
  await page.addInitScript(() => Reflect.deleteProperty(window, 'navigation'));
  await page.goto(application.address + POST);
  await page.reload();
  await page.getByText('Fim do texto').waitFor();
  await page.locator('.HeaderMenu__button[aria-haspopup]').click();
  await page.getByRole('menuitem', { name: 'Sair' }).click();
  await page.getByTestId('LoginFormAuth__Password').waitFor();
  expect(await page.evaluate(() => document.cookie)).not.toContain('orvaneAuthKey');
});

test('no style sheet reads what people type to sign in', async () => {
  const tell = (name: string) => `{ background: url("${name}.png") }`;
  const guesses = [...'bA0'].map(
    (start) => `.LoginForm input[value^="${start}"] ${tell(`starts-with-${start}`)}`,
  );
  const sheet = `.LoginForm input ${tell('any')} ${guesses.join(' ')}`;
  application.sandbox.files.save('aurora/custom/custom.css', Buffer.from(sheet));
  const page = await application.open('/#/loginform?customerId=aurora');
  const told: string[] = [];
  page.on('request', (request) => told.push(...(request.url().match(/(?<=custom\/).+(?=\.png)/) ?? [])));
  await page.reload();
  await page.getByTestId('LoginFormAuth__Login').pressSequentially('bruno');
  await page.getByTestId('LoginFormAuth__Password').pressSequentially('Aprender#1');
  await expect.poll(() => told).toContain('any');
  await page.getByTestId('LoginFormAuth__Submit').click();
  await page.getByLabel('Informe o código').pressSequentially('0000');
  await page.evaluate(() => new Promise(requestAnimationFrame));
  expect(told).toEqual(['any']);
});
