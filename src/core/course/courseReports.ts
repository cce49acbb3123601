/**
 * Finds the score in a course's state, which is encoded JSON. The pages that run courses ignore the score.
 */
const SCORE = /,%22score%22:(\d+)(?=%7D$)/;

const scoreIn = (state: string) => state.match(SCORE)?.[1];
const withScore = (state: string, score: string) => state.replace(/%7D$/, `,%22score%22:${score}%7D`);

interface Host {
  getLocation: () => string | undefined;
  /** Resolves with true if the learner has continued the course on another device or in another tab. */
  saveLocation: (location: string) => Promise<boolean>;
  complete: (score: string) => void;
  onOutdated?: () => void;
}

/**
 * Handles a course's reports. Only the first score counts, and it is stored with the course's state: a
 * finished course that is opened again would report full marks.
 */
export function courseReports(host: Host) {
  let state = '';
  let score: string | undefined;

  async function save() {
    if (!state) return;
    const isOutdated = await host.saveLocation(score ? withScore(state, score) : state);
    if (isOutdated) host.onOutdated?.();
  }
  function complete() {
    if (score) host.complete(score);
  }

  return {
    /** Called when a course starts. A course that was finished before completes its activity at once. */
    getLocation() {
      const kept = host.getLocation() ?? '';
      state = kept.replace(SCORE, '');
      score = scoreIn(kept);
      complete();
      return state;
    },
    hasScore: () => score !== undefined,
    saveLocation(reported: string) {
      state = reported;
      save();
    },
    saveAnswer(reported: string) {
      score ??= reported;
      complete();
      save();
    },
  };
}
