/*
 * Plays short stories through the pure functions of the simulation and checks the state that comes
 * out. Most runs come from one helper, which starts a story and feeds each step the state returned
 * by the step before. Saved locations are taken from such runs and passed to a new start, which
 * shows what survives leaving and coming back. Time passes only through explicit ticks, so no test
 * needs a real clock.
 */
import { expect, test } from 'vitest';
import type { SimulatorConfig, SimulatorNode, SimulatorUserLocation } from './script';
import {
  choose,
  goOn,
  locationOf,
  performanceOf,
  type Simulation,
  scoreOf,
  startSimulation,
  tick,
} from './simulation';

const scene = (id: string, goSceneId?: string): SimulatorNode => ({ id, type: 'scene', goSceneId });
const question = (id: string, goSceneId: SimulatorNode['id']): SimulatorNode => ({
  id,
  type: 'question',
  // Stored simulations contain scores as numbers or as texts.
  question: {
    question: '?',
    choices: [100, '50', '0'].map((score) => ({ choice: `${score}`, score, goSceneId })),
  },
});
/**
 * The last path that fits wins: 150 points fit both "good" (from 100) and "best" (150 to 200), so
 * "best" is shown. Scores between 40 and 100 fit none. The deleted path would fit every score here
 * and, being last, would win if it were not skipped.
 */
const ENDINGS: SimulatorNode = {
  id: 2,
  type: 'conditional-end',
  conditionalPaths: [
    { id: 'good', condition: 'biggerThan', score1: '100' },
    { id: 'best', condition: 'between', score1: 150, score2: '200' },
    { id: 'poor', condition: 'smallerThan', score1: 40 },
    { id: 'best', condition: 'smallerThan', score1: 1000, deleted: true },
  ],
};
const STORY = [
  scene('start', 'q1'),
  question('q1', 'q2'),
  question('q2', 2),
  ENDINGS,
  scene('good'),
  scene('best'),
  scene('poor'),
];

interface Start extends SimulatorConfig {
  scenes?: SimulatorNode[];
  saved?: Partial<SimulatorUserLocation>;
}

/** Plays the given steps: a number chooses the answer with that score, "next" opens the next scene. */
function play(steps: (number | 'next')[], { scenes = STORY, saved, ...config }: Start = {}): Simulation {
  return steps.reduce(
    (run: Simulation, step) => {
      if (step === 'next') return goOn(run);
      // Numbers are compared because the stored scores mix numbers and texts. A step must match a
      // choice of the current question, otherwise `choose` receives undefined and throws.
      const choice = run.current?.question?.choices.find(({ score }) => Number(score) === step);
      return choose(run, choice!);
    },
    startSimulation({ scenes, config }, saved),
  );
}

test.each([
  ['the last path that fits', ['next', 100, 50], 'best'],
  ['the only one that fits', ['next', 50, 50], 'good'],
  ['the lowest', ['next', 0, 0], 'poor'],
] as const)('the score chooses the ending: %s', (_, steps, ending) => {
  const run = play([...steps]);
  expect([run.current?.id, run.isOver]).toEqual([ending, false]);
  // The ending is a scene of its own, so the run is over only after one more step. That step must
  // not let the score choose again.
  expect(goOn(run).isOver).toBe(true);
});

test.each([
  ['a score that fits no path', play(['next', 50, 0])],
  ['a choice that leads nowhere', play([100], { scenes: [question('only', 'gone')] })],
  ['the last scene', play(['next'], { scenes: [scene('only')] })],
  ['the last life', play(['next', 0], { enableLives: true, maxLives: '1' })],
])('%s ends the simulation', (_, run) => expect(run.isOver).toBe(true));

test('the result compares points with the best choices; a story without questions gives 100 %', () => {
  const run = play(['next', 100, 0]);
  // The best choices give 100 + 100, and 100 of these 200 points are 50 percent. A choice without
  // points counts as a lost life even though lives are not enabled here.
  expect([scoreOf(run), run.maxScore, performanceOf(run), run.livesLost]).toEqual([100, 200, 50, 1]);
  const silent = play(['next'], { scenes: [scene('only')] });
  expect([scoreOf(silent), performanceOf(silent)]).toEqual([100, 100]);
});

test.each([
  [false, 100],
  [true, 50],
])(
  'a question that comes again counts once (with its new score: %s)',
  (allowScoreInRevisitedQuestions, score) => {
    // The question leads back to itself. Its best score is added to the maximum only on the first
    // answer, so the maximum stays 100 while the score becomes 50 or remains 100.
    const run = play([100, 50], { scenes: [question('again', 'again')], allowScoreInRevisitedQuestions });
    expect([scoreOf(run), run.maxScore]).toEqual([score, 100]);
  },
);

test('a simulation continues at the saved scene, or starts anew if that was deleted', () => {
  const saved = locationOf(play(['next', 100]));
  const resumed = play([100], { saved });
  expect([resumed.current?.id, performanceOf(resumed)]).toEqual(['best', 100]);
  // `isJudged` has to survive saving. Without it, the 200 points would choose "best" again and the
  // run would not end.
  expect(goOn(startSimulation({ scenes: STORY, config: {} }, locationOf(resumed))).isOver).toBe(true);

  const changed = play([], { saved: { ...saved, curSceneId: 'gone' } });
  expect([changed.current?.id, scoreOf(changed)]).toEqual(['start', 0]);
});

test.each([
  ['answering its last question', play([100, 0], { scenes: [question('q1', 'q2'), question('q2', '')] }), 50],
  [
    'doing nothing until time was up',
    tick(tick(play([], { enableTimer: true, maxTimer: 9 }), 9, null), 1, null),
    0,
  ],
])('a story that ended by %s opens at its result, which is still the same', (_, run, percent) => {
  const { story } = run;
  // The round trip through JSON drops undefined fields, such as the remaining time of a story
  // without a timer.
  const opened = startSimulation(story, JSON.parse(JSON.stringify(locationOf(run))));
  expect([opened.isOver, performanceOf(opened)]).toEqual([true, percent]);
});

test('a simulation ends with its own clock, two seconds before its module’s, and stays ended', () => {
  const run = play([], { enableTimer: true, maxTimer: '60' });
  // The module's 30 seconds cap the clock at 29, and the tick takes one more.
  expect(tick(run, 1, 30).remainingTime).toBe(28);
  expect(tick(run, 1, null).remainingTime).toBe(59);
  const last = tick(run, 90, null);
  // A tick longer than the time left stops at zero without ending the run; the next tick ends it.
  expect([last.isOver, tick(last, 1, null).isOver]).toEqual([false, true]);
  expect(play([], { enableTimer: true, maxTimer: '60', saved: locationOf(last) }).isOver).toBe(true);
});

// No question was answered, so the maximum is 0 in both stories. Being cut short gives 0 only
// where some choice could have earned points.
test.each([
  ['with points to earn', STORY, 0],
  ['without any', [scene('start', 'end'), scene('end')], 100],
])('a learner who does nothing until time is up in a story %s gets %s percent', (_, scenes, percent) => {
  const run = tick(
    play([], { scenes, enableTimer: true, maxTimer: 60, saved: { remainingTime: 0 } }),
    60,
    null,
  );
  expect(performanceOf(tick(run, 1, null))).toBe(percent);
});
