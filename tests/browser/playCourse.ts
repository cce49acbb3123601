import type { FrameLocator, Page } from 'playwright-core';

/** Opens the course of the current activity in its own window. */
export async function openCourse(page: Page) {
  const opening = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Acessar' }).click();
  const opened = await opening;
  // The window contains the player's frame, which contains the course's frame.
  return { opened, course: opened.frameLocator('#course').frameLocator('iframe') };
}

/** Answers the questions of the demo course: two answers are right, one is wrong. */
export async function chooseAnswers(course: FrameLocator) {
  for (const right of ['Vinte segundos', 'Não, cada um', 'Pelo moinho'])
    await course.getByLabel(right).check();
}

/** Ends the demo course, which then reports its score. */
export const sendAnswers = (course: FrameLocator) =>
  course.getByRole('button', { name: 'Enviar respostas' }).click();

export async function answerCourse(course: FrameLocator) {
  await chooseAnswers(course);
  await sendAnswers(course);
}
