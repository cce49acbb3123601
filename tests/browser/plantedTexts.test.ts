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
