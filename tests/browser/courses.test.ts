import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

const MODULE = '#/competition/203/round/2030201';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());
beforeEach(() => application.sandbox.reset());

async function enter(host?: string): Promise<Page> {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana', { host });
  await page.getByText('Do grão à xícara').waitFor();
  await page.goto(new URL(MODULE, page.url()).href);
  return page;
}

async function openCourse(page: Page) {
  const opening = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Acessar' }).click();
  const opened = await opening;
  // The course lies in the player's frame, which the window frames.
  return { opened, course: opened.frameLocator('#course').frameLocator('iframe') };
}

const answersOf = () =>
  application.sandbox.world.instances
    .flatMap(({ attempts }) => attempts)
    .filter(({ round_id }) => round_id === 2030201)
    .flatMap(({ answers }) => answers.map(({ text }) => text));

test.each([
  ['on our host', 'localhost'],
  ["on a company's own host", '127.0.0.1'],
])('%s a course goes on where it was left, and its score counts once', async (_, host) => {
  const page = await enter(host);
  const first = await openCourse(page);
  await first.course.getByText('Ana').waitFor();
  expect(first.opened.url()).not.toContain('auth=');
  await first.course.getByRole('button', { name: 'Continuar' }).click();
  await first.course.getByLabel('Sua anotação').fill('Pão | "café" &quot;já&quot;');
  await first.course.getByLabel('Sua anotação').blur();
  await first.opened.close();

  const second = await openCourse(page);
  const note = second.course.getByLabel('Sua anotação');
  await note.waitFor();
  expect(await note.inputValue()).toBe('Pão | "café" &quot;já&quot;');
  await second.course.getByRole('button', { name: 'Continuar' }).click();
  for (const right of ['Vinte segundos', 'Não, cada um', 'Pelo moinho'])
    await second.course.getByLabel(right).check();
  await second.course.getByRole('button', { name: 'Enviar respostas' }).click();
  await second.course.getByText('67').waitFor();
  await page.getByText('Módulo concluído!').waitFor();
  await second.opened.close();
  expect(answersOf()).toEqual(['67']);
});

test('a course that may not be opened never loads', async () => {
  const page = await enter();
  application.sandbox.faults.add({ on: 'GET /api/*/activities/scorm/authorize', status: 403 });
  const { opened } = await openCourse(page);
  await opened.getByText('Problema ao carregar o curso').waitFor();
  expect(opened.frames()).toHaveLength(2);
  expect(await opened.locator('#course').getAttribute('src')).toBeNull();
});
