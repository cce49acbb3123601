/*
 * Runs the avatar editor and the photo upload in a real browser, against one application that the
 * tests share. Each test enters as the same learner, so the sandbox is reset before each of them;
 * otherwise a picture saved by one test would still be there in the next. The tests compare the
 * picture in the page's header, read from its inline style, with what the sandbox has stored.
 * Faults added to the sandbox make a request fail or take longer just before the step that sends
 * it.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
// Stopping also checks the whole file: it throws if a page called a host outside the known list,
// or if a visit without administrator rights fetched an administration file.
afterAll(() => application.stop());
beforeEach(() => application.sandbox.reset());

/** Opens an environment as Tomás, who has no picture. */
async function enter(competitionId: number): Promise<Page> {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=tomas');
  // The sign-in ends with a redirect of its own. Going to the environment before that has happened
  // could be undone by it.
  await page.waitForURL(({ hash }) => /^#\/(competition|home|menu)/.test(hash));
  await page.goto(`${application.address}/#/competition/${competitionId}`);
  return page;
}

/**
 * Gives the CSS value as it stands, such as `url("…")`, or an empty string while there is no
 * picture. `sizeOf` relies on this form.
 */
const ownPicture = (page: Page) =>
  page.locator('.UserAvatar .ProfilePicture').evaluate((picture) => picture.style.backgroundImage);

/** Width and height of a stored picture. */
const sizeOf = (page: Page, address: string) =>
  page.evaluate(
    async (url) => {
      // The slice has removed the five characters `url("` in front and the two characters `")` at
      // the end. Decoding the file gives its real size in pixels, whatever size the page shows it
      // at.
      const { width, height } = await createImageBitmap(await (await fetch(url)).blob());
      return { width, height };
    },
    address.slice(5, -2),
  );

test('a learner makes the avatar that an environment requires, and all pages show it', async () => {
  const page = await enter(205);
  await page.getByRole('heading', { name: 'Selecione o gênero do seu avatar' }).waitFor();
  // `force` skips Playwright's checks that the radio button itself is visible and can receive the
  // click.
  await page.getByRole('radio', { name: 'Masculino' }).check({ force: true });
  await page.getByRole('button', { name: 'Continuar' }).click();

  const fetched: string[] = [];
  const preview = page.getByRole('img', { name: 'Avatar' });
  const drawn = () => preview.evaluate((canvas) => (canvas as HTMLCanvasElement).toDataURL());
  await page.getByRole('button', { name: 'Cabelo' }).click();
  await expect.poll(drawn).not.toBe('');
  // Listens only from here on, so the pictures of the avatar's first drawing don't count. The
  // address of a picture is an encoded parameter: one that ends in `%2Fcabelo_baixo.png` adds
  // `cabelo_baixo`.
  page.on('request', (request) => {
    const picture = request.url().match(/geturl\?url=.*%2F(\w+)\.png/)?.[1];
    if (picture) fetched.push(picture);
  });
  // Waits until the canvas differs from its state before the change. Without this, the next key
  // could be pressed before the last item is drawn, and the count of fetched pictures would mean
  // little.
  const wear = async (change: () => Promise<unknown>) => {
    const before = await drawn();
    await change();
    await expect.poll(drawn).not.toBe(before);
  };
  // In the avatar's editor, the arrow keys put on the next item at once.
  const hair = page.getByRole('radio', { name: 'Curto', exact: true });
  await hair.focus();
  await wear(() => page.keyboard.press('ArrowRight'));
  await wear(() => page.keyboard.press('ArrowLeft'));
  await wear(() => page.keyboard.press('ArrowRight'));
  // Three changes, one request: the first step to the right fetches the picture, and the way back
  // and the second step to the right must reuse what is loaded.
  expect(fetched).toEqual(['cabelo_baixo']);
  await wear(() => page.getByRole('radio', { name: 'Vermelho' }).check({ force: true }));
  // Another hair colour must change the drawing without fetching a further picture.
  expect(fetched).toHaveLength(1);

  // The fault hits one request. The first click therefore shows the error, and the second click,
  // on the same button, must save without any repeated choices.
  application.sandbox.faults.add({ on: 'POST /ws/SetAvatar.aspx', status: 500 });
  const save = page.getByRole('button', { name: 'Salvar' });
  await save.click();
  await page.getByText('Não foi possível salvar o avatar.').waitFor();
  await save.click();
  await page.getByRole('button', { name: /Moagem/ }).waitFor();
  expect(await ownPicture(page)).toMatch(/avatares\/112-\d+\.png/);
  expect(await sizeOf(page, await ownPicture(page))).toEqual({ width: 214, height: 214 });

  // The editor opens with the saved avatar.
  await page.getByRole('link', { name: 'Avatar' }).click();
  await page.getByRole('radio', { name: 'Sorriso' }).waitFor();
  await page.getByRole('button', { name: 'Cabelo' }).click();
  // Right, left and right again from “Curto” ended on the item after it, “Bem baixo”, so that is
  // what must have been saved.
  expect(await page.getByRole('radio', { name: 'Bem baixo' }).isChecked()).toBe(true);
});

test('a learner who leaves while their avatar is being saved stays on the new page', async () => {
  const page = await enter(201);
  await page.goto(`${application.address}/#/competition/201/avatar/m/N`);
  await page.getByRole('radio', { name: 'Sorriso' }).waitFor();
  // Holds the answer back for a second, so that the learner is already on the leaderboard when it
  // arrives.
  application.sandbox.faults.add({ on: 'POST /ws/SetAvatar.aspx', delay: 1000 });
  await page.getByRole('button', { name: 'Salvar' }).click();
  await page.goto(`${application.address}/#/competition/201/leaderboard`);
  // The new picture in the header shows that the saving has ended. The address is checked only
  // after that, because a late redirect would otherwise go unnoticed.
  await expect.poll(() => ownPicture(page)).toMatch(/avatares\/112-\d+\.png/);
  expect(page.url()).toMatch(/leaderboard$/);
});

test('a learner crops and turns a photo, and it is stored', async () => {
  const page = await enter(207);
  await page.getByRole('link', { name: 'Avatar' }).click();
  await page.getByRole('heading', { name: 'Sua foto' }).waitFor();
  const photo = await page.screenshot();
  const chooser = page.locator('input[type=file]');
  // The same bytes are offered twice. The name and type of a GIF must bring up the list of
  // accepted formats, while the extension in capitals must be accepted.
  await chooser.setInputFiles({ name: 'eu.gif', mimeType: 'image/gif', buffer: photo });
  await page.getByText('jpeg, jpg, png, bmp').waitFor();
  await chooser.setInputFiles({ name: 'EU.PNG', mimeType: 'image/png', buffer: photo });
  await page.getByRole('button', { name: 'Girar' }).click();
  await page.getByRole('slider', { name: 'Zoom' }).fill('2');

  // Must be read before saving; the later comparison shows that the header has changed to the new
  // photo.
  const before = await ownPicture(page);
  application.sandbox.faults.add({ on: 'POST /ws/fileUpload/UserPhotoUploader.ashx', status: 500 });
  const save = page.getByRole('button', { name: 'Salvar' });
  await save.click();
  await page.getByText('Não foi possível enviar sua foto').waitFor();
  await save.click();
  await page.getByRole('button', { name: 'Limpar foto' }).waitFor();
  await expect.poll(() => ownPicture(page)).not.toBe(before);
  // A photo is stored as JPEG although a PNG was chosen, whereas a drawn avatar is stored as PNG.
  await expect.poll(() => ownPicture(page)).toMatch(/avatares\/112-\d+\.jpeg/);
  expect(await sizeOf(page, await ownPicture(page))).toEqual({ width: 480, height: 320 });
  const picture = page.locator('.UserAvatar .ProfilePicture');
  expect(await picture.evaluate((element) => getComputedStyle(element).backgroundSize)).toBe('cover');

  await page.getByRole('button', { name: 'Limpar foto' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Confirmar' }).click();
  await page.getByText('Sua foto foi removida.').waitFor();
  // Once the photo is gone there is nothing left to clear, so the button has to disappear.
  await page.getByRole('button', { name: 'Limpar foto' }).waitFor({ state: 'detached' });
});
