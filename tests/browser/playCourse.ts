import type { FrameLocator, Page } from 'playwright-core';

/** Opens the course of the current activity in its own window. */
export async function openCourse(page: Page) {
  const opening = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Acessar' }).click();
  const opened = await opening;
  // The window contains the player's frame, which contains the course's frame.
  return { opened, course: opened.frameLocator('#course').frameLocator('iframe') };
}

/** Answers the demo course: two answers are right, one is wrong. */
export async function answerCourse(course: FrameLocator) {
  for (const right of ['Vinte segundos', 'Não, cada um', 'Pelo moinho'])
    await course.getByLabel(right).check();
  await course.getByRole('button', { name: 'Enviar respostas' }).click();
}
