type Id = string | number;

/** A story as the administration writes it and an activity keeps it. */
export interface SimulatorParameters {
  /** the first is where it begins */
  scenes: SimulatorNode[];
  config: SimulatorConfig;
}

export interface SimulatorConfig {
  /** a choice that is worth nothing costs a life */
  enableLives?: boolean;
  maxLives?: Id;
  enableTimer?: boolean;
  /** in seconds */
  maxTimer?: Id;
  /** a question that is answered again counts with its new score */
  allowScoreInRevisitedQuestions?: boolean;
}

export interface SimulatorNode {
  id: Id;
  type: 'scene' | 'question' | 'conditional-end';
  parentId?: Id | null;
  /** what a scene shows, in this order */
  medias?: SimulatorMedias | null;
  question?: { question: string; choices: SimulatorChoice[] } | null;
  config?: {
    advanceScene?: 'click-next' | 'when-media-ends';
    /** the scene stays to be seen, faded, behind a question that follows it */
    keepInBackgroundWhenShowingQuestionScene?: boolean;
  } | null;
  /** what comes next; nothing at the end of a path */
  goSceneId?: Id | null;
  /** of the conditional end alone: where the score leads */
  conditionalPaths?: ConditionalPath[];
}

export interface SimulatorMedias {
  text?: { title?: string; text?: string };
  image?: { url: string; absolute?: boolean; contain?: boolean };
  video?: { url: string; absolute?: boolean; autoPlay?: boolean };
  audio?: { url: string; absolute?: boolean };
}

export interface SimulatorChoice {
  choice: string;
  /** 100, 50 or 0 */
  score: Id;
  goSceneId?: Id | null;
}

export interface ConditionalPath {
  /** the scene that it leads to */
  id: Id;
  condition: 'biggerThan' | 'between' | 'smallerThan';
  score1: Id;
  score2?: Id;
  deleted?: boolean;
}

/** What is kept of a simulation that was left, to go on from there. */
export interface SimulatorUserLocation {
  score: number;
  maxScore: number;
  livesLost: number;
  curSceneId: Id;
  remainingTime?: number;
  /** the score has chosen the last path already */
  isJudged?: boolean;
}
