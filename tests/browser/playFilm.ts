import type { Page } from 'playwright-core';
import { expect } from 'vitest';

/** Plays the page's film from a second; a negative number counts from the film's end. */
export async function playFilm(page: Page, from: number) {
  const film = page.locator('video');
  // Browsers refuse to move a film before its length is known.
  await expect.poll(() => film.evaluate(({ duration }: HTMLVideoElement) => duration)).toBeGreaterThan(0);
  await film.evaluate((video: HTMLVideoElement, second) => {
    video.currentTime = second < 0 ? video.duration + second : second;
    return video.play();
  }, from);
}
