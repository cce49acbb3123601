import { groupBy } from 'es-toolkit';
import type { KeyboardEvent } from 'react';
import { useTranslate } from '~/core/translation/translate';
import type { SimulatorNode } from '~/player/players/simulator/script';
import { moveFocus } from '~/shell/ui/behaviour/moveFocus';
import './ActivityFormSimulatorDecisionTree.css';
import { type NodeActs, SimulatorTreeBox } from './SimulatorTreeBox';
import { reachedNodes } from './storyEdits';

/** The child nodes of each node, by its id. */
type Below = Partial<Record<string, SimulatorNode[]>>;

interface PathProps {
  start: SimulatorNode;
  below: Below;
  reached: Set<SimulatorNode>;
  acts: NodeActs;
  isRoot?: boolean;
  /** whether the path starts with a scene that is chosen by the score */
  isChosenByScore?: boolean;
}

const BOXES = '.SimulatorTreeBox__open';

/** The nodes from `start` up to the next branch or the end of the story. */
function stepsFrom(start: SimulatorNode, below: Below) {
  const steps = [start];
  for (const step of steps) {
    const [next, ...others] = below[String(step.id)] ?? [];
    // Scenes chosen by the score are drawn as branches, even if there is only one.
    if (next && others.length === 0 && step.type !== 'conditional-end') steps.push(next);
  }
  return steps;
}

/**
 * One path of the story. Only branches are nested lists: with a list for each node, long stories would not
 * fit on the page.
 */
function StoryPath({ start, below, reached, acts, isRoot, isChosenByScore }: PathProps) {
  const steps = stepsFrom(start, below);
  const branches = below[String(steps.at(-1)?.id)] ?? [];
  return (
    <ol className="ActivityFormSimulatorDecisionTree__path">
      {steps.map((node, place) => (
        <li key={node.id}>
          <SimulatorTreeBox
            node={node}
            acts={acts}
            isReached={reached.has(node)}
            mayDelete={!isRoot || place > 0}
            mayAdd={node.type === 'scene' && !(isChosenByScore && place === 0)}
            hasQuestion={below[String(node.id)]?.some(({ type }) => type === 'question') ?? false}
          />
        </li>
      ))}
      {branches.length > 0 && (
        // A fixed key keeps the branches mounted when a node is inserted before them.
        <li key="branches" className="ActivityFormSimulatorDecisionTree__branches">
          {branches.map((branch) => (
            <StoryPath
              key={branch.id}
              start={branch}
              below={below}
              reached={reached}
              acts={acts}
              isChosenByScore={steps.at(-1)?.type === 'conditional-end'}
            />
          ))}
        </li>
      )}
    </ol>
  );
}

interface DecisionTreeProps {
  scenes: SimulatorNode[];
  /** must be the same object each time, or React would draw all boxes again */
  acts: NodeActs;
}

/** The story as a tree from top to bottom. The arrow keys move between its boxes. */
export function ActivityFormSimulatorDecisionTree({ scenes, acts }: DecisionTreeProps) {
  const t = useTranslate();
  const below: Below = groupBy(scenes, ({ parentId }) => String(parentId ?? ''));
  const reached = reachedNodes(scenes);
  const roots = scenes.filter(({ type }, place) => place === 0 || type === 'conditional-end');

  function walk(event: KeyboardEvent<HTMLElement>) {
    if (!(event.target as Element).matches(BOXES)) return;
    moveFocus(event, Array.from(event.currentTarget.querySelectorAll<HTMLElement>(BOXES)), 'vertical');
  }
  return (
    <section
      className="ActivityFormSimulatorDecisionTree"
      aria-label={t('vyx.admin.ActivityFormSimulatorParams.Story')}
      onKeyDown={walk}
    >
      {roots.map((root) => (
        <StoryPath key={root.id} start={root} below={below} reached={reached} acts={acts} isRoot />
      ))}
    </section>
  );
}
