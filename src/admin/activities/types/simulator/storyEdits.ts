import { groupBy } from 'es-toolkit';
import { sameId } from '~/core/legacy';
import type { Translate } from '~/core/translation/translate';
import type { ConditionalPath, SimulatorChoice, SimulatorNode } from '~/player/players/simulator/script';
import { type NodeId, newNode } from './storyNodes';

/** A question whose editor has marked the choices that go. */
export interface EditedChoice extends SimulatorChoice {
  deleted?: boolean;
}

/** What a choice names until its scene or its question is made; the names tell later on that it was made for one. */
export const NEW_SCENE = 'new-scene-';
export const NEW_QUESTION = 'new-question-';

export const findNode = (scenes: SimulatorNode[], id: NodeId | null | undefined) =>
  scenes.find((node) => sameId(node.id, id));

export const childrenOf = (scenes: SimulatorNode[], id: NodeId) =>
  scenes.filter(({ parentId }) => sameId(parentId, id));

/** Puts a node between another one and all that follows it. */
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

/** Has all that leads to one node lead to another, or nowhere. */
function redirect(scenes: SimulatorNode[], from: NodeId, to: NodeId | null): SimulatorNode[] {
  const lead = <Way extends { goSceneId?: NodeId | null }>(way: Way): Way =>
    sameId(way.goSceneId, from) ? { ...way, goSceneId: to } : way;
  return scenes.map((node) => {
    const { question, conditionalPaths } = node;
    const led = lead(node);
    if (question?.choices.some(({ goSceneId }) => sameId(goSceneId, from))) {
      return { ...led, question: { ...question, choices: question.choices.map(lead) } };
    }
    // The scene of a path without one is made anew when its paths are confirmed.
    if (to !== null && conditionalPaths?.some(({ id }) => sameId(id, from))) {
      const paths = conditionalPaths.map((path) => (sameId(path.id, from) ? { ...path, id: to } : path));
      return { ...led, conditionalPaths: paths };
    }
    return led;
  });
}

/** Takes a node out. What followed it moves up, and what led to it leads on to where it led. */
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

/** The ways on that learners can take from a node. */
export function waysFrom({ type, goSceneId, question, conditionalPaths }: SimulatorNode): (NodeId | null)[] {
  if (type === 'question') return question?.choices.map((choice) => choice.goSceneId ?? null) ?? [];
  if (type === 'scene') return [goSceneId ?? null];
  return conditionalPaths?.filter(({ deleted }) => !deleted).map(({ id }) => id) ?? [];
}

/** Nodes that learners can come to. The others stay in the tree until a choice leads to them, as after a question is gone. */
export function reachedNodes(scenes: SimulatorNode[]): Set<SimulatorNode> {
  const byId = new Map(scenes.map((node) => [String(node.id), node]));
  const reached = new Set(scenes.filter(({ type }, place) => place === 0 || type === 'conditional-end'));
  // More are found while it goes on.
  for (const node of reached) {
    for (const way of waysFrom(node)) {
      const next = byId.get(String(way));
      if (next) reached.add(next);
    }
  }
  return reached;
}

/** Whether a node was made for a choice or a path of another one, rather than put into the story by itself. */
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
 * Puts an edited node in its place. What its new choices or paths lead to is made; what was made for those that are
 * marked as deleted goes, unless something else leads there.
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

/** Nodes that have lost their place in the tree get one below what leads to them, so that nothing of a story is hidden. */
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
  // More are found while it goes on.
  for (const node of found.values()) for (const way of waysFrom(node)) adopt(findNode(scenes, way), node.id);
  for (const node of scenes) adopt(node, start.id);
  return scenes.map((node) =>
    newParents.has(node) ? { ...node, parentId: newParents.get(node) ?? null } : node,
  );
}
