/*
 * Checks the functions that change the list of nodes of a story: inserting, deleting, editing
 * choices and paths, and finding a place for lost nodes. Small stories are built by hand, one edit
 * is applied, and the result is written as lines of text that show parents and ways at once. This
 * matters because a node is linked twice, by its parentId and by the goSceneId of what leads to
 * it, and an edit has to keep both in step. A last test follows which nodes learners can reach.
 */
import { expect, test } from 'vitest';
import type { SimulatorNode } from '~/player/players/simulator/script';
import {
  applySimulatorNodeEdit,
  deleteSimulatorNode,
  type EditedChoice,
  findNode,
  insertSimulatorNode,
  NEW_QUESTION,
  NEW_SCENE,
  placeLostNodes,
  reachedNodes,
  waysFrom,
} from './storyEdits';
import { defaultStory, newEnd } from './storyNodes';

/**
 * Stands in for the translation: it cuts the key down to its last part and gives keys that start
 * with New a number to fill in. A key ending in .NewScene becomes NewScene{{number}}, which shows
 * up as NewScene2 for the second node.
 */
const t = (key: string) => key.replace(/.*\./, '').replace(/^New.*/, '$&{{number}}');

type Id = SimulatorNode['id'];
const scene = (id: Id, parentId: Id | undefined, goSceneId: Id | null = null): SimulatorNode => ({
  id,
  parentId,
  goSceneId,
  type: 'scene',
});
/**
 * The question text is the id, so that the outline can name the node. A target of null is a choice
 * that leads nowhere yet.
 */
const question = (id: Id, parentId: Id, targets: (Id | null)[]): SimulatorNode => ({
  id,
  parentId,
  type: 'question',
  question: {
    question: String(id),
    choices: targets.map((goSceneId) => ({ choice: '', score: 0, goSceneId })),
  },
});
const path = (id: Id, deleted?: boolean) => ({ id, deleted, condition: 'biggerThan' as const, score1: 1 });

/**
 * The prefix marks a scene as made for a choice. Deleting the choice takes such a scene along,
 * unless another choice leads to it; a scene with a plain id like b stays.
 */
const MADE = `${NEW_SCENE}1`;
const MADE_TOO = `${NEW_SCENE}2`;
/** A question whose two options have scenes of their own; the story goes on after the first one. */
const STORY = [
  scene('a', undefined, 'q'),
  question('q', 'a', [MADE, MADE_TOO]),
  scene(MADE, 'q', 'b'),
  scene(MADE_TOO, 'q'),
  scene('b', MADE),
];

/** Lists each node with its parent and the nodes that follow. Nodes with random ids appear by their title. */
function outline(scenes: SimulatorNode[]) {
  // A title wins over the question text, and that over the id. A missing id becomes "-", so an
  // open end and a node without a parent are both visible.
  const name = (id: Id | null | undefined) => {
    const { medias, question: asked } = findNode(scenes, id) ?? {};
    return medias?.text?.title ?? asked?.question ?? String(id ?? '-');
  };
  // The ways are joined by commas: a question q below a, with choices to b and c, reads "a > q:
  // b,c".
  return scenes.map((node) => `${name(node.parentId)} > ${name(node.id)}: ${waysFrom(node).map(name)}`);
}

/** Applies an edit that deletes, redirects or adds options of a question. */
const edit = (id: Id, change: (choices: EditedChoice[]) => EditedChoice[], scenes = STORY) => {
  const node = findNode(scenes, id)!;
  const asked = node.question!;
  return applySimulatorNodeEdit(
    scenes,
    { ...node, question: { ...asked, choices: change(asked.choices) } },
    t,
  );
};
/**
 * Marks choices by their position and leaves them in the list, as the edit expects the deleted
 * ones with a flag to know which scenes go with them.
 */
const remove =
  (...places: number[]) =>
  (choices: EditedChoice[]) =>
    choices.map((choice, place) => ({ ...choice, deleted: places.includes(place) }));
const leadFirstTo = (id: Id) => (choices: EditedChoice[]) =>
  choices.map((choice, place) => (place === 0 ? { ...choice, goSceneId: id } : choice));

const [start] = defaultStory(t).scenes;
const withScene = insertSimulatorNode([start!], start!, 'scene', t);
/**
 * The two scenes name 2 as their parent, which is the id that newEnd gives; the outline confirms
 * it by listing them below EndTitle.
 */
const END = { ...newEnd(t), conditionalPaths: [path('high'), path('low')] };
const ENDED = [scene('a', undefined), END, scene('high', 2), scene('low', 2)];

// Each row has a name, the edited story and its expected outline. The edits run while the table is
// built, so one that throws stops the whole file and not just its row. The order of lines counts
// too: new nodes stand at the end of the list, whatever their place in the story.
test.each<[string, SimulatorNode[], string[]]>([
  ['a scene follows the last one', withScene, ['- > FirstTitle: NewScene2', 'FirstTitle > NewScene2: -']],
  [
    'a question comes between, and both of its choices lead on',
    insertSimulatorNode(withScene, withScene[0]!, 'question', t),
    [
      '- > FirstTitle: NewQuestion3',
      'NewQuestion3 > NewScene2: -',
      'FirstTitle > NewQuestion3: NewScene2,NewScene2',
    ],
  ],
  [
    'what led to a deleted scene leads on to the one that takes its place',
    deleteSimulatorNode(STORY, MADE),
    ['- > a: q', `a > q: b,${MADE_TOO}`, `q > ${MADE_TOO}: -`, 'q > b: -'],
  ],
  [
    'all branches of a deleted question stay',
    deleteSimulatorNode(STORY, 'q'),
    [`- > a: ${MADE}`, `a > ${MADE}: b`, `a > ${MADE_TOO}: -`, `${MADE} > b: -`],
  ],
  [
    'a choice goes with the scene that was made for it',
    edit('q', remove(1)),
    ['- > a: q', `a > q: ${MADE}`, `q > ${MADE}: b`, `${MADE} > b: -`],
  ],
  [
    'a scene that another choice leads to stays',
    edit('q', remove(1), [question('q', 'a', [MADE, MADE]), scene(MADE, 'q')]),
    [`a > q: ${MADE}`, `q > ${MADE}: -`],
  ],
  [
    'a scene that was not made for a choice stays',
    edit('q', (choices) => remove(1)(leadFirstTo('a')(choices)), [
      scene('a', undefined, 'q'),
      question('q', 'a', ['b', 'b']),
      scene('b', 'q'),
    ]),
    ['- > a: q', 'a > q: a', 'q > b: -'],
  ],
  [
    'a new choice gets its scene or its question',
    edit(
      'q',
      (choices) => [
        { ...choices[0]!, goSceneId: `${NEW_SCENE}x` },
        { ...choices[1]!, goSceneId: `${NEW_QUESTION}y` },
      ],
      [question('q', 'a', [null, null])],
    ),
    ['a > q: NewScene2,NewQuestion3', 'q > NewScene2: -', 'q > NewQuestion3: -,-'],
  ],
  [
    'paths by the score bring and take their scenes',
    applySimulatorNodeEdit(
      ENDED,
      { ...END, conditionalPaths: [path('high'), path('low', true), path('new')] },
      t,
    ),
    ['- > a: -', '- > EndTitle: high,NewScene4', 'EndTitle > high: -', 'EndTitle > NewScene4: -'],
  ],
  [
    'scenes that have lost their place stand below what leads to them',
    placeLostNodes([
      scene('a', undefined, 'q'),
      question('q', 'gone', ['b', 'a']),
      scene('b', undefined),
      scene('c', 'gone'),
    ]),
    ['- > a: q', 'a > q: b,a', 'q > b: -', 'a > c: -'],
  ],
])('after an edit of a story, %s', (_, scenes, expected) => expect(outline(scenes)).toEqual(expected));

test('the branches of a deleted question count as unreachable until a choice leads to them', () => {
  const lost = (scenes: SimulatorNode[]) => {
    // Holds the node objects themselves, so has() works just for nodes from the same list.
    const reached = reachedNodes(scenes);
    return scenes.filter((node) => !reached.has(node)).map(({ id }) => id);
  };
  // Now a leads on to the first branch, while the second one hangs below a with nothing leading to
  // it.
  const rest = deleteSimulatorNode(STORY, 'q');
  // Both choices of the new question lead to what followed a, the first branch, so the second is
  // still lost.
  const asked = insertSimulatorNode(rest, rest[0]!, 'question', t);
  const { id } = asked.at(-1)!;
  // Keeps the first choice and turns the second to the lost branch, which makes the whole story
  // reachable again.
  const led = edit(id, (choices) => [choices[0]!, { ...choices[1]!, goSceneId: MADE_TOO }], asked);
  expect([lost(STORY), lost(rest), lost(led)]).toEqual([[], [MADE_TOO], []]);
});
