/*
 * Covers comments on the blog and the scroll position around its posts, mostly at a phone's width.
 * The tests share one application whose data isn't reset between them, so a comment written in one
 * test is still stored in the next. Some steps go through pages; others read or change the
 * sandbox's data directly, which works because the back end runs in the test's own process.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

async function enter(login: string, width: number): Promise<Page> {
  const viewport = { width, height: 800 };
  const page = await application.open(`/_sandbox/enter?customerId=aurora&login=${login}`, { viewport });
  // This text shows that the environment has loaded. Callers then go to other addresses, which a
  // sign-in still under way could replace.
  await page.getByText('Do grão à xícara').waitFor();
  return page;
}

test('a comment with a picture stays after a failed request, and a colleague likes and answers it', async () => {
  const ana = await enter('ana', 360);
  await ana.goto(`${application.address}/#/competition/201/blog`);
  await ana.getByRole('link', { name: 'Moagem: três erros' }).click();
  await ana.getByRole('button', { name: 'Novo comentário' }).click();
  await ana.getByRole('textbox').pressSequentially('A nossa de hoje.');
  // Makes the picture as large as a phone's photo, so that the application must reduce it before sending.
  const photo = await ana.screenshot({ type: 'png', scale: 'device' });
  // The zero bytes come after the end of the PNG, so the picture still decodes, while the file
  // exceeds 3,000,000 bytes.
  const buffer = Buffer.concat([photo, Buffer.alloc(3_000_000)]);
  await ana.locator('input[type=file]').setInputFiles({ name: 'moagem.png', mimeType: 'image/png', buffer });
  await ana.getByAltText('A imagem que você escolheu').waitFor();

  application.sandbox.faults.add({ on: 'POST /api/aurora/blog/posts/75/comments', status: 500 });
  const send = ana.getByRole('button', { name: 'Salvar comentário' });
  await send.click();
  await ana.locator('.NotificationItem--error').waitFor();
  // The reload empties the page's memory. Text and picture can only come back if the draft was
  // kept in the browser's storage or on the server.
  await ana.reload();
  await ana.getByRole('button', { name: 'Novo comentário' }).click();
  await ana.getByAltText('A imagem que você escolheu').waitFor();
  expect(await ana.getByRole('textbox').inputValue()).toBe('A nossa de hoje.');
  // `send` is a locator, which looks up its button at each use, so it also works after the reload.
  await send.click();
  await ana.getByAltText('Imagem do comentário').waitFor();
  const { comments } = application.sandbox.world.instances[0]!.blog;
  // The limit counts the characters of the stored comment. It is far below the size of the chosen
  // file, so sending the picture unreduced would exceed it.
  expect(comments.at(-1)!.comment.length).toBeLessThan(400_000);

  const nara = await enter('nara', 1440);
  await nara.goto(`${application.address}/#/competition/201/blog/75`);
  const comment = nara.locator('.BlogComment', { hasText: 'Ana Ribeiro: A nossa de hoje.' }).first();
  await comment.getByRole('button', { name: 'Curtir' }).click();
  await comment.getByRole('button', { name: 'Responder' }).click();
  await nara.getByRole('textbox').pressSequentially('Ficou ótima!');
  await nara.getByRole('button', { name: 'Salvar comentário' }).click();
  // Searches inside Ana's comment, so an answer that appears as a separate comment on the post
  // doesn't count.
  await comment.getByText('Nara Pires: Ficou ótima!').waitFor();

  await ana.reload();
  await ana.getByText('2 comentários').waitFor();
  expect(await ana.locator('.LikeButton').first().innerText()).toContain('1');
  await nara.reload();
  await comment.scrollIntoViewIfNeeded();
  // After a reload the button must still be pressed, which shows that the like was stored for Nara
  // and wasn't just a state of the page.
  await comment.getByRole('button', { name: 'Curtir', pressed: true }).waitFor();
});

test.each([5, 80])('a new comment below %i others comes into view with the focus', async (count) => {
  // This is the back end's own array, not a copy. What is pushed here appears on the page, and has
  // to be taken out again at the end.
  const { comments } = application.sandbox.world.instances[0]!.blog;
  // The texts have different lengths so that the comments differ in height: place 0 gets one
  // sentence, place 6 gets seven, and place 7 starts again with one.
  const others = Array.from({ length: count }, (_, place) => ({
    ...comments[0]!,
    ...{ id: 900_000 + place, post_id: 75, parent_id: null },
    comment: 'Aqui a peneira faz diferença. '.repeat(1 + (place % 7)),
  }));
  comments.push(...others);
  const page = await enter('ana', 360);
  await page.goto(`${application.address}/#/competition/201/blog/75`);
  await page.getByRole('button', { name: 'Novo comentário' }).click();
  await page.getByRole('textbox').pressSequentially(`Depois de ${count}.`);
  await page.getByRole('button', { name: 'Salvar comentário' }).click();
  // The selector includes `:focus`, so the wait ends only when the new comment itself has the
  // focus, not just when it is visible.
  const mine = page.locator('.BlogComment:focus', { hasText: `Depois de ${count}.` });
  await mine.waitFor();
  // Gives scrolling time to settle, since the position is measured once and not polled.
  await page.waitForTimeout(300);
  const { y } = (await mine.boundingBox())!;
  // The position counts from the top of the viewport, which is 800 pixels high. Between 100 and
  // 650, the comment's upper edge is clear of both ends of the screen.
  expect(y).toBeGreaterThan(100);
  expect(y).toBeLessThan(650);
  // Finds the first added comment by identity and removes `count` entries from there. The comment
  // sent by the page comes after them and stays.
  comments.splice(comments.indexOf(others[0]!), count);
});

test('the home keeps its scroll position while its blog is filtered, and after Back from a post', async () => {
  const page = await enter('ana', 360);
  const category = page.getByRole('button', { name: 'Preparo' });
  await category.scrollIntoViewIfNeeded();
  const { y } = (await category.boundingBox())!;
  await category.click();
  await page.waitForURL(/topic=/);
  const post = page.getByRole('link', { name: 'Moagem: três erros' });
  await post.waitFor();
  // A precision of -1 allows a difference of less than 5 pixels.
  expect((await category.boundingBox())!.y).toBeCloseTo(y, -1);

  await post.scrollIntoViewIfNeeded();
  const left = await page.evaluate(() => window.scrollY);
  await post.click();
  await page.getByRole('heading', { level: 1, name: 'Moagem: três erros' }).waitFor();
  // A post must open at its top and not take over the scroll position of the home.
  expect(await page.evaluate(() => window.scrollY)).toBe(0);
  await page.goBack();
  // Polls because the position can only be restored once the page is long enough again.
  await expect.poll(() => page.evaluate(() => window.scrollY)).toBe(left);
});

test('Back from a post leads to the same place in a long page', async () => {
  const page = await application.open('/_sandbox/enter?customerId=veloz&login=rafael', {
    viewport: { width: 360, height: 640 },
  });
  await page.getByText('Direção segura').first().waitFor();
  await page.goto(`${application.address}/#/home?tab=competition&topic=11`);
  const post = page.getByRole('link', { name: 'O que levo na cabine' });
  await post.scrollIntoViewIfNeeded();
  // Compares where the link stands on the screen rather than `scrollY`, so the check also holds if
  // content above it has changed its height.
  const { y } = (await post.boundingBox())!;
  await post.click();
  await page.getByRole('heading', { level: 1, name: 'O que levo na cabine' }).waitFor();
  await page.goBack();
  await post.waitFor();
  // `boundingBox` gives null while the link isn't visible; the comparison then fails and is tried
  // again.
  await expect.poll(async () => (await post.boundingBox())?.y).toBeCloseTo(y, -1);
});
