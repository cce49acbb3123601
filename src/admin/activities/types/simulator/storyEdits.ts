import { groupBy } from 'es-toolkit';
import { sameId } from '~/core/legacy';
import type { Translate } from '~/core/translation/translate';
import type { ConditionalPath, SimulatorChoice, SimulatorNode } from '~/player/players/simulator/script';
import { type NodeId, newNode } from './storyNodes';

/**
 * An option of a question that people are editing. A deleted option is only marked, and removed on Confirm.
 */
export interface EditedChoice extends SimulatorChoice {
  deleted?: boolean;
}

/**
 * Prefixes of the ids of nodes that are created for an option. Later, they show that the node belongs to that
 * option.
 */
export const NEW_SCENE = 'new-scene-';
export const NEW_QUESTION = 'new-question-';

export const findNode = (scenes: SimulatorNode[], id: NodeId | null | undefined) =>
  scenes.find((node) => sameId(node.id, id));

const childrenOf = (scenes: SimulatorNode[], id: NodeId) =>
  scenes.filter(({ parentId }) => sameId(parentId, id));

/** Inserts a node after `parent`. Everything that followed `parent` then follows the new node. */
export function insertSimulatorNode(
  scenes: SimulatorNode[],
  parent: SimulatorNode,
  type: 'scene' | 'question',
  t: Translate,
): SimulatorNode[] {
  const id = crypto.randomUUID();
  const next = parent.goSceneId ?? null;
  const added = newNode({ id, type, parentId: parent.id, number: scenes.length + 1, next }, t);
  const moved = scenes.map((node) => {
    if (sameId(node.id, parent.id)) return { ...node, goSceneId: id };
    return sameId(node.parentId, parent.id) ? { ...node, parentId: id } : node;
  });
  return [...moved, added];
}

/** Replaces every link to a node by a link to another one, or by none. */
function redirect(scenes: SimulatorNode[], from: NodeId, to: NodeId | null): SimulatorNode[] {
  const lead = <Way extends { goSceneId?: NodeId | null }>(way: Way): Way =>
    sameId(way.goSceneId, from) ? { ...way, goSceneId: to } : way;
  return scenes.map((node) => {
    const { question, conditionalPaths } = node;
    const led = lead(node);
    if (question?.choices.some(({ goSceneId }) => sameId(goSceneId, from))) {
      return { ...led, question: { ...question, choices: question.choices.map(lead) } };
    }
    // Each range of scores at a story's end needs a scene. If `to` is null, keep the deleted scene's id, with
    // which Confirm then creates a new scene.
    if (to !== null && conditionalPaths?.some(({ id }) => sameId(id, from))) {
      const paths = conditionalPaths.map((path) => (sameId(path.id, from) ? { ...path, id: to } : path));
      return { ...led, conditionalPaths: paths };
    }
    return led;
  });
}

/** Deletes a node. Its children move up, and links to the node lead to the one after it. */
export function deleteSimulatorNode(scenes: SimulatorNode[], id: NodeId): SimulatorNode[] {
  const node = findNode(scenes, id);
  if (!node) return scenes;
  const onwards = node.type === 'scene' ? findNode(scenes, node.goSceneId) : undefined;
  const next = onwards ?? childrenOf(scenes, id)[0];
  const rest = scenes
    .filter((one) => one !== node)
    .map((one) => (sameId(one.parentId, id) ? { ...one, parentId: node.parentId ?? null } : one));
  return redirect(rest, id, next?.id ?? null);
}

/** Ids of the nodes that can follow a node. */
export function waysFrom({ type, goSceneId, question, conditionalPaths }: SimulatorNode): (NodeId | null)[] {
  if (type === 'question') return question?.choices.map((choice) => choice.goSceneId ?? null) ?? [];
  if (type === 'scene') return [goSceneId ?? null];
  return conditionalPaths?.filter(({ deleted }) => !deleted).map(({ id }) => id) ?? [];
}

/**
 * The nodes that learners can reach. Others, such as those after a deleted question, stay in the tree until
 * an option leads to them.
 */
export function reachedNodes(scenes: SimulatorNode[]): Set<SimulatorNode> {
  const byId = new Map(scenes.map((node) => [String(node.id), node]));
  const reached = new Set(scenes.filter(({ type }, place) => place === 0 || type === 'conditional-end'));
  // The loop also visits nodes that it adds to the set.
  for (const node of reached) {
    for (const way of waysFrom(node)) {
      const next = byId.get(String(way));
      if (next) reached.add(next);
    }
  }
  return reached;
}

/** Whether a node was created automatically for an option or a path of `owner`, not inserted by people. */
const isMadeFor = (owner: SimulatorNode, node: SimulatorNode) =>
  sameId(node.parentId, owner.id) &&
  (owner.type === 'conditional-end' ||
    [NEW_SCENE, NEW_QUESTION].some((name) => String(node.id).startsWith(name)));

interface Target {
  id: NodeId | null | undefined;
  deleted?: boolean;
}

const targetsOf = ({ question, conditionalPaths = [] }: SimulatorNode): Target[] => [
  ...(question?.choices ?? []).map(({ goSceneId, deleted }: EditedChoice) => ({ id: goSceneId, deleted })),
  ...conditionalPaths,
];

function keepUnmarked<Row extends ConditionalPath | EditedChoice>(rows: Row[]): Row[] {
  return rows.filter(({ deleted }) => !deleted);
}

function withoutMarked(node: SimulatorNode): SimulatorNode {
  const { question, conditionalPaths } = node;
  if (conditionalPaths) return { ...node, conditionalPaths: keepUnmarked(conditionalPaths) };
  return question ? { ...node, question: { ...question, choices: keepUnmarked(question.choices) } } : node;
}

/**
 * Stores an edited node. Creates nodes for its new options or paths, and deletes those created for removed
 * ones, unless something else leads to them.
 */
export function applySimulatorNodeEdit(
  scenes: SimulatorNode[],
  edited: SimulatorNode,
  t: Translate,
): SimulatorNode[] {
  const targets = targetsOf(edited);
  let story = scenes.map((node) => (sameId(node.id, edited.id) ? withoutMarked(edited) : node));
  for (const { id } of targets.filter(({ deleted }) => deleted)) {
    const target = findNode(story, id);
    const isNeeded = story.some((node) => waysFrom(node).some((way) => sameId(way, id)));
    if (target && isMadeFor(edited, target) && !isNeeded) story = deleteSimulatorNode(story, target.id);
  }
  const next = findNode(story, edited.id)?.goSceneId ?? null;
  for (const { id, deleted } of targets) {
    if (deleted || !id || findNode(story, id)) continue;
    const isQuestion = String(id).startsWith(NEW_QUESTION);
    const place = { id, parentId: edited.id, number: story.length + 1 };
    const added = isQuestion
      ? newNode({ ...place, type: 'question', next }, t)
      : newNode({ ...place, type: 'scene', next: null }, t);
    story = [...story.map((node) => (sameId(node.id, edited.id) ? { ...node, goSceneId: id } : node)), added];
  }
  return story;
}

/** Gives nodes without a place in the tree a parent that leads to them, so that the whole story is shown. */
export function placeLostNodes(scenes: SimulatorNode[]): SimulatorNode[] {
  const start = scenes[0];
  if (!start) return scenes;
  const children = groupBy(scenes, ({ parentId }) => String(parentId ?? ''));
  const found = new Map<string, SimulatorNode>();
  const newParents = new Map<SimulatorNode, NodeId>();
  function place(node: SimulatorNode) {
    const waiting = [node];
    for (const one of waiting) {
      if (found.has(String(one.id))) continue;
      found.set(String(one.id), one);
      waiting.push(...(children[String(one.id)] ?? []));
    }
  }
  place(start);
  for (const node of scenes) if (node.type === 'conditional-end') place(node);
  function adopt(node: SimulatorNode | undefined, parentId: NodeId) {
    if (!node || found.has(String(node.id))) return;
    newParents.set(node, parentId);
    place(node);
  }
  // The loop also visits the nodes that `adopt` adds to `found`.
  for (const node of found.values()) for (const way of waysFrom(node)) adopt(findNode(scenes, way), node.id);
  for (const node of scenes) adopt(node, start.id);
  return scenes.map((node) =>
    newParents.has(node) ? { ...node, parentId: newParents.get(node) ?? null } : node,
  );
}
