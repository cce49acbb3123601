import type { ActivityPlayerProps } from '../../contract';

/** A further field of a course's state, which is encoded JSON. The pages in which courses run do not read it. */
const SCORE = /,%22score%22:(\d+)(?=%7D$)/;

const scoreIn = (state: string) => state.match(SCORE)?.[1];
const withScore = (state: string, score: string) => state.replace(/%7D$/, `,%22score%22:${score}%7D`);

type Host = Pick<
  ActivityPlayerProps,
  'activity' | 'getLocation' | 'onActivitySaveLocation' | 'onActivityCompleted'
>;

/**
 * Takes what a course reports. Its state tells that it was finished, but not with which score: opened again before its
 * answer has got through, here or on another device, it would report full marks. So the first score is kept with the
 * state, and counts.
 */
export function courseReports({ activity, ...host }: Host) {
  let state = '';
  let score: string | undefined;

  function save() {
    if (state) host.onActivitySaveLocation(activity, score ? withScore(state, score) : state);
  }
  function complete() {
    if (score) host.onActivityCompleted(activity, score);
  }

  return {
    /** asked for as a course begins; one that was finished already is complete with that */
    getLocation() {
      const kept = host.getLocation() ?? '';
      state = kept.replace(SCORE, '');
      score = scoreIn(kept);
      complete();
      return state;
    },
    saveLocation(reported: string) {
      state = reported;
      save();
    },
    saveAnswer(reported: string) {
      score ??= reported;
      save();
      complete();
    },
  };
}
