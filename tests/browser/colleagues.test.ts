/*
 * Plays two exchanges between colleagues, a comment with a mention and a recognition, on one
 * sandbox that both tests share. Each time the first POST gets status 500, the typed text must
 * still be in its field, and the same text is then sent again. Afterwards the receiving person
 * signs in on another page, so what they see comes from the service and not from the sender's
 * page.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

/** Signs a person in and opens an address. */
async function enter(login: string, address: string, width = 1440): Promise<Page> {
  const viewport = { width, height: 800 };
  const page = await application.open(`/_sandbox/enter?customerId=aurora&login=${login}`, { viewport });
  // This text shows that the sign-in has finished. Going to the next address earlier could
  // interrupt it.
  await page.getByText('Do grão à xícara').waitFor();
  await page.goto(`${application.address}/#/competition/${address}`);
  return page;
}

test('a comment stays after a failed request; then it is sent, and the mentioned colleague is notified', async () => {
  const ana = await enter('ana', '201/round/2010302', 360);
  await ana.getByRole('button', { name: 'Ver pontuação' }).click();
  await ana.getByRole('button', { name: 'Ver comentários' }).click();
  const box = ana.getByRole('textbox', { name: 'Escreva um comentário' });
  await box.pressSequentially('Vamos medir isso, @nar');
  await ana.getByRole('option', { name: 'Nara Pires' }).waitFor();
  await box.press('Enter');
  await box.pressSequentially('na segunda (2024)?');

  // Without a number of times the fault is used up by one request, so the second Enter below gets
  // through.
  application.sandbox.faults.add({ on: 'POST /api/aurora/commentActivity', status: 500 });
  // The Tab key leads from the field to the button.
  await ana.keyboard.press('Tab');
  await ana.keyboard.press('Enter');
  await ana.locator('.NotificationItem--error').waitFor();
  const text = 'Vamos medir isso, @Nara Pires na segunda (2024)?';
  expect(await box.inputValue()).toBe(text);
  // Goes to whatever has the focus, so the button must have kept it through the error.
  await ana.keyboard.press('Enter');
  await ana.locator('.ActivitySideMenuCommentsItem', { hasText: `Ana Ribeiro: ${text}` }).waitFor();
  expect(await box.inputValue()).toBe('');

  const nara = await enter('nara', '201');
  await nara.getByRole('button', { name: /Notificações \(/ }).click();
  const news = nara.getByRole('menuitem', { name: /Você foi mencionado na missão Espresso perfeito/ });
  expect(await news.innerText()).toContain(text);
});

test('a recognition stays after a failed request; then it is sent and reaches the colleague', async () => {
  const ana = await enter('ana', '202/round/2020401');
  await ana.getByRole('button', { name: 'Escrever reconhecimento (2)' }).click();
  // Typed without choosing a field: the form itself has to focus the search for people, and the
  // message once a person is chosen.
  await ana.keyboard.type('silvia');
  await ana.getByRole('option', { name: 'Sílvia Campos' }).click();
  await ana.keyboard.type('Obrigada pela calma de ontem.');

  application.sandbox.faults.add({ on: 'POST /api/aurora/answers', status: 500 });
  const send = ana.getByRole('button', { name: 'Enviar' });
  await send.click();
  await ana.locator('.NotificationItem--error').waitFor();
  expect(await ana.getByLabel('Sua mensagem').inputValue()).toBe('Obrigada pela calma de ontem.');
  await send.click();
  // The number falls from 2 to 1, so the failed request wasn't counted.
  await ana.getByRole('button', { name: 'Escrever reconhecimento (1)' }).waitFor();

  const silvia = await enter('silvia', '202/round/2020401');
  await silvia.getByText('Obrigada pela calma de ontem.').waitFor();
  await silvia.getByText('Ana Ribeiro para Você').waitFor();
});
