import type { FrameLocator, Page } from 'playwright-core';

/** Opens the course of the activity in which a learner is. */
export async function openCourse(page: Page) {
  const opening = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Acessar' }).click();
  const opened = await opening;
  // The course lies in the player's frame, which the window frames.
  return { opened, course: opened.frameLocator('#course').frameLocator('iframe') };
}

/** Answers the demo course's questions, two of three rightly. */
export async function answerCourse(course: FrameLocator) {
  for (const right of ['Vinte segundos', 'Não, cada um', 'Pelo moinho'])
    await course.getByLabel(right).check();
  await course.getByRole('button', { name: 'Enviar respostas' }).click();
}
