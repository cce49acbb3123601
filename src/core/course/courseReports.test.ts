/*
 * Plays two devices that share one stored state, `kept`, and checks that its first score survives
 * a second run.
 */
import { expect, test } from 'vitest';
import { courseReports } from './courseReports';

test('a finished course keeps its first score, also when it is opened again on another device', () => {
  let kept = '';
  const answers: unknown[] = [];
  const open = () =>
    courseReports({
      getLocation: () => kept,
      saveLocation: async (location) => {
        kept = location;
        return false;
      },
      onOutdated: () => undefined,
      complete: (score) => answers.push(score),
    });
  // `encodeURI` leaves commas and colons unescaped, and the pattern that finds the score needs
  // them so.
  const state = encodeURI('{"lesson_location":"4","suspend_data":"","lesson_status":"passed"}');
  const first = open();
  first.getLocation();
  first.saveLocation(state);
  first.saveAnswer('67');
  expect(JSON.parse(decodeURI(kept))).toMatchObject({ lesson_status: 'passed', score: 67 });

  const again = open();
  expect(again.getLocation()).toBe(state);
  again.saveLocation(state.replace('4', '3'));
  again.saveAnswer('100');
  // Finishing gives the first 67, reopening the second, and the late 100 yields the third.
  expect(answers).toEqual(['67', '67', '67']);
});
