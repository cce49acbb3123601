import { pick } from 'es-toolkit';
import { sameId } from '~/core/legacy';
import type {
  ConditionalPath,
  SimulatorChoice,
  SimulatorNode,
  SimulatorParameters,
  SimulatorUserLocation,
} from './script';

/** State of a learner's run through a simulation. Every step returns a new state. */
export interface Simulation {
  story: SimulatorParameters;
  /** Undefined if the simulation has no scenes. */
  current?: SimulatorNode;
  previous?: SimulatorNode;
  /**
   * Number of scenes shown so far. A scene that is shown again gets a new number, so that its film starts
   * again.
   */
  visits: number;
  isOver: boolean;
  /** Time or lives ran out before the simulation ended. */
  isCutShort: boolean;
  /** True after the learner's score has chosen a final scene. The score chooses only once. */
  isJudged: boolean;
  /** Points from earlier visits to this simulation. The points of this visit are in `scores`. */
  scoreBefore: number;
  scores: Record<string, number>;
  maxScore: number;
  livesLost: number;
  /** In seconds; undefined without a time limit. */
  remainingTime?: number;
}

/**
 * Finds a scene or a question by its id. Nodes of the type `conditional-end` are left out, because they have
 * nothing to show.
 */
const findScene = ({ scenes = [] }: SimulatorParameters, id: SimulatorNode['id'] | null | undefined) =>
  scenes.find((node) => (node.type === 'scene' || node.type === 'question') && sameId(node.id, id));

export function startSimulation(
  story: SimulatorParameters,
  saved?: Partial<SimulatorUserLocation>,
): Simulation {
  const { config = {}, scenes = [] } = story;
  // The saved scene may have been deleted from the simulation.
  const resumed = findScene(story, saved?.curSceneId);
  const from = resumed ? saved : undefined;
  const maxTimer = config.enableTimer ? Number(config.maxTimer) : 0;
  return endWhenUsedUp({
    story: { config, scenes },
    current: resumed ?? findScene(story, scenes[0]?.id),
    visits: 1,
    isOver: from?.isOver ?? false,
    isCutShort: from?.isCutShort ?? false,
    isJudged: from?.isJudged ?? false,
    scoreBefore: from?.score ?? 0,
    scores: {},
    maxScore: from?.maxScore ?? 0,
    livesLost: from?.livesLost ?? 0,
    remainingTime: maxTimer > 0 ? (from?.remainingTime ?? maxTimer) : undefined,
  });
}

const KEPT = ['maxScore', 'livesLost', 'remainingTime', 'isOver', 'isCutShort', 'isJudged'] as const;

export const locationOf = (run: Simulation): SimulatorUserLocation => ({
  ...pick(run, KEPT),
  score: scoreOf(run),
  curSceneId: run.current?.id ?? '',
});

/** Whether any answer in a simulation earns points. */
const hasPoints = ({ scenes }: SimulatorParameters) =>
  scenes.some(({ question }) => question?.choices.some(({ score }) => Number(score) > 0));

/**
 * Score of a run. If the learner reaches the end without any question that earns points, the score is 100.
 */
export function scoreOf(run: Simulation): number {
  const { isOver, isCutShort, maxScore, scoreBefore, scores } = run;
  if (isOver && maxScore === 0 && !(isCutShort && hasPoints(run.story))) return 100;
  return Object.values(scores).reduce((sum, score) => sum + score, scoreBefore);
}

/** Earned share of the possible points, in percent. */
export const performanceOf = (run: Simulation) => Math.round((scoreOf(run) / (run.maxScore || 100)) * 100);

const show = (run: Simulation, scene: SimulatorNode): Simulation => ({
  ...run,
  current: scene,
  previous: run.current,
  visits: run.visits + 1,
});

const end = (run: Simulation): Simulation => ({ ...run, isOver: true });

export function maxLivesOf({ story: { config } }: Simulation): number {
  return config.enableLives ? Number(config.maxLives) || 0 : 0;
}

/** Ends a run when no time or no lives are left. */
function endWhenUsedUp(run: Simulation): Simulation {
  const maxLives = maxLivesOf(run);
  const isUsedUp = run.remainingTime === 0 || (maxLives > 0 && run.livesLost >= maxLives);
  return isUsedUp && !run.isOver ? { ...end(run), isCutShort: true } : run;
}

function fits({ condition, score1, score2, deleted }: ConditionalPath, score: number): boolean {
  if (deleted) return false;
  if (condition === 'biggerThan') return score >= Number(score1);
  if (condition === 'smallerThan') return score <= Number(score1);
  return condition === 'between' && score >= Number(score1) && score <= Number(score2);
}

/**
 * Ends a path through the story. If the author has added final scenes, the learner's score chooses one of
 * them, which is shown before the end.
 */
function endPath(run: Simulation): Simulation {
  const paths = run.story.scenes.find(({ type }) => type === 'conditional-end')?.conditionalPaths ?? [];
  const last = paths.findLast((path) => fits(path, scoreOf(run)));
  const scene = run.isJudged ? undefined : findScene(run.story, last?.id);
  return scene ? show({ ...run, isJudged: true }, scene) : end(run);
}

function goTo(run: Simulation, id: SimulatorNode['id'] | null | undefined): Simulation {
  const scene = findScene(run.story, id);
  return scene ? show(run, scene) : endPath(run);
}

export const goOn = (run: Simulation): Simulation => goTo(run, run.current?.goSceneId);

export function choose(run: Simulation, { score, goSceneId }: SimulatorChoice): Simulation {
  const { current, scores, story } = run;
  const id = String(current?.id);
  const isFirst = scores[id] === undefined;
  const counts = isFirst || story.config.allowScoreInRevisitedQuestions;
  const best = Math.max(...(current?.question?.choices ?? []).map((choice) => Number(choice.score)));
  const answered: Simulation = {
    ...run,
    scores: counts ? { ...scores, [id]: Number(score) } : scores,
    maxScore: run.maxScore + (isFirst ? best : 0),
    livesLost: run.livesLost + (Number(score) === 0 ? 1 : 0),
  };
  return endWhenUsedUp(goTo(answered, goSceneId));
}

/** Time left for the simulation, which must end before the module's own time limit. */
export function timeLeft({ remainingTime }: Simulation, ofModule: number | null): number | undefined {
  if (remainingTime === undefined || !ofModule) return remainingTime;
  return Math.min(remainingTime, ofModule - 1);
}

/** Advances the simulation's clock. Learners see zero for a second before the run ends. */
export function tick(run: Simulation, seconds: number, ofModule: number | null): Simulation {
  const left = timeLeft(run, ofModule);
  if (left === undefined) return run;
  return left > 0
    ? { ...run, remainingTime: Math.max(0, left - seconds) }
    : endWhenUsedUp({ ...run, remainingTime: 0 });
}
