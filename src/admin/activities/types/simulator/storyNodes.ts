import { fillPlaceholders } from '~/core/translation/placeholders';
import type { Translate } from '~/core/translation/translate';
import type { SimulatorNode, SimulatorParameters } from '~/player/players/simulator/script';

export type NodeId = SimulatorNode['id'];

/**
 * Id of the story's end, where the score decides on the last scene. Older editors find the end by this id.
 */
const END_ID = 2;

const NODE_CONFIG = {
  advanceScene: 'click-next',
  keepInBackgroundWhenShowingQuestionScene: true,
} as const;

/** The story of a new activity, also used to reset one. */
export const defaultStory = (t: Translate): SimulatorParameters => ({
  scenes: [
    {
      id: '1',
      type: 'scene',
      medias: {
        text: {
          title: t('vyx.admin.ActivityFormSimulatorParams.FirstTitle'),
          text: t('vyx.admin.ActivityFormSimulatorParams.FirstText'),
        },
      },
      config: NODE_CONFIG,
      goSceneId: null,
    },
  ],
  config: { enableLives: false, maxLives: 5, enableTimer: false, maxTimer: 60 },
});

interface NewNode {
  id: NodeId;
  type: 'scene' | 'question';
  parentId: NodeId;
  /** the number in the title of a new node */
  number: number;
  /** id of the node after a scene, or after each option of a question */
  next: NodeId | null;
}

export function newNode({ id, type, parentId, number, next }: NewNode, t: Translate): SimulatorNode {
  const place = { id, type, parentId, config: NODE_CONFIG };
  if (type === 'scene') {
    const title = fillPlaceholders(t('vyx.admin.ActivityFormSimulatorParams.NewScene'), { number });
    const text = t('vyx.admin.ActivityFormSimulatorParams.NewText');
    return { ...place, medias: { text: { title, text } }, question: null, goSceneId: next };
  }
  const choice = (place: number, score: number) => ({
    choice: fillPlaceholders(t('vyx.admin.ActivityFormSimulatorParams.NewChoice'), { number: place }),
    score,
    goSceneId: next,
  });
  return {
    ...place,
    medias: null,
    question: {
      question: fillPlaceholders(t('vyx.admin.ActivityFormSimulatorParams.NewQuestion'), { number }),
      choices: [choice(1, 100), choice(2, 0)],
    },
    goSceneId: null,
  };
}

/**
 * Makes the node that ends a story, reached from all scenes without a next one. The learner's score decides
 * which last scene follows.
 */
export const newEnd = (t: Translate): SimulatorNode => ({
  id: END_ID,
  type: 'conditional-end',
  medias: {
    text: {
      title: t('vyx.admin.ActivityFormSimulatorParams.EndTitle'),
      text: t('vyx.admin.ActivityFormSimulatorParams.EndText'),
    },
  },
  config: { advanceScene: 'click-next' },
  goSceneId: null,
});

const TYPE_NAMES = {
  scene: 'vyx.admin.ActivityFormSimulatorParams.Scene',
  question: 'vyx.admin.ActivityFormSimulatorParams.Question',
  'conditional-end': 'vyx.admin.ActivityFormSimulatorParams.EndTitle',
};

/** The title of a node in lists. */
export const titleOf = ({ medias, question, type }: SimulatorNode, t: Translate): string =>
  medias?.text?.title || question?.question || t(TYPE_NAMES[type]);
