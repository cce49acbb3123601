import { storedFileAddress } from '~/core/files/fileAddresses';
import type { SimulatorConfig, SimulatorNode } from '~/player/players/simulator/script';
import { NEW_SCENE, placeLostNodes } from '../types/simulator/storyEdits';
import type { SimulatorTemplate } from './templates';

interface TemplateScene<Name> {
  title: string;
  text: string;
  /**
   * question that follows the scene, and its options in `choices`, the better one first; missing for a last
   * scene
   */
  question?: string;
  choices?: [best: [text: string, to: Name], other: [text: string, to: Name]];
}

interface TemplateStory<Name extends string> {
  statement: string;
  config: SimulatorConfig;
  /** folder of the pictures, and the start and end of their file names */
  pictures: [folder: string, start: string, end: string];
  /** scenes in the order of their pictures */
  scenes: Record<Name, TemplateScene<NoInfer<Name>>>;
}

const config = { advanceScene: 'click-next', keepInBackgroundWhenShowingQuestionScene: true } as const;

/** Builds a story from its scenes and the questions between them. */
export function storyTemplate<Name extends string>(story: TemplateStory<Name>): SimulatorTemplate {
  const [folder, start, end] = story.pictures;
  const rows = Object.entries<TemplateScene<Name>>(story.scenes);
  const ids = Object.fromEntries(
    rows.map(([name], place) => [name, place === 0 ? '1' : `${NEW_SCENE}${crypto.randomUUID()}-0`]),
  ) as Record<Name, string>;

  const nodes = rows.flatMap(([name, { title, text, question, choices }], place): SimulatorNode[] => {
    const picture = `${start}${String(place + 1).padStart(2, '0')}${end}`;
    const questionId = crypto.randomUUID();
    const scene: SimulatorNode = {
      id: ids[name as Name],
      type: 'scene',
      medias: {
        text: { title, text },
        image: {
          url: storedFileAddress(`_system/activities/templates/${folder}`, picture),
          absolute: true,
        },
      },
      question: null,
      config,
      goSceneId: question ? questionId : null,
    };
    if (!question || !choices) return [scene];
    const [best, other] = choices.map(([choice, to]) => ({ choice, goSceneId: ids[to] }));
    return [
      scene,
      {
        id: questionId,
        type: 'question',
        parentId: scene.id,
        medias: null,
        question: {
          question,
          choices: [
            { ...best!, score: 100 },
            { ...other!, score: '50' },
          ],
        },
        config,
        goSceneId: null,
      },
    ];
  });
  return {
    track: { statement: story.statement },
    params: { scenes: placeLostNodes(nodes), config: story.config },
  };
}
