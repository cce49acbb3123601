type Id = string | number;

/**
 * A simulation as its author stored it: a story of scenes and questions, with settings for lives and time.
 */
export interface SimulatorParameters {
  /** The simulation begins with the first scene. */
  scenes: SimulatorNode[];
  config: SimulatorConfig;
}

export interface SimulatorConfig {
  /** Choices without points cost a life. */
  enableLives?: boolean;
  maxLives?: Id;
  enableTimer?: boolean;
  /** In seconds. */
  maxTimer?: Id;
  /** Answering a question again replaces the question's score. */
  allowScoreInRevisitedQuestions?: boolean;
}

export interface SimulatorNode {
  id: Id;
  type: 'scene' | 'question' | 'conditional-end';
  parentId?: Id | null;
  /** Media of a scene, in the order in which they are shown. */
  medias?: SimulatorMedias | null;
  question?: { question: string; choices: SimulatorChoice[] } | null;
  config?: {
    advanceScene?: 'click-next' | 'when-media-ends';
    /** Keeps the scene visible, faded, behind the question that follows. */
    keepInBackgroundWhenShowingQuestionScene?: boolean;
  } | null;
  /** Id of the next scene; missing at the end of a path. */
  goSceneId?: Id | null;
  /**
   * Only for the type `conditional-end`: the possible last scenes, of which the learner's score chooses one.
   */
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
  /** Points for this choice: 100, 50 or 0. */
  score: Id;
  goSceneId?: Id | null;
}

export interface ConditionalPath {
  /** Id of the scene to which the path leads. */
  id: Id;
  condition: 'biggerThan' | 'between' | 'smallerThan';
  score1: Id;
  score2?: Id;
  deleted?: boolean;
}

/** Saved state from which a simulation resumes. */
export interface SimulatorUserLocation {
  score: number;
  maxScore: number;
  livesLost: number;
  curSceneId: Id;
  remainingTime?: number;
  /** The story has ended, so only its result is shown. */
  isOver?: boolean;
  /** Time or lives ran out before the simulation ended. */
  isCutShort?: boolean;
  /** True after the learner's score has chosen a final scene. The score chooses only once. */
  isJudged?: boolean;
}
