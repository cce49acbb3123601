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
export function courseReports(host: Host) {
  const { activity } = host;
  let state = '';
  let score: string | undefined;

  function read() {
    const kept = host.getLocation() ?? '';
    state = kept.replace(SCORE, '');
    score = scoreIn(kept);
    return state;
  }
  function save() {
    if (state) host.onActivitySaveLocation(activity, score ? withScore(state, score) : state);
  }
  function complete() {
    if (score) host.onActivityCompleted(activity, score);
  }
  read();

  return {
    getLocation: read,
    saveLocation(reported: string) {
      state = reported;
      save();
    },
    saveAnswer(reported: string) {
      score ??= reported;
      save();
      complete();
    },
    /** for a course that was finished already */
    complete,
  };
}
