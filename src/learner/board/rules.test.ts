import { expect, test } from 'vitest';
import { webAddress } from '~/core/addresses';
import { attachmentName } from './attachments';
import { type BoardAction, mayOnBoard } from './boardRights';
import { commentTree } from './commentTree';
import type { WikiComment } from './questions';

const LEARNER = { isAdmin: false, isAuthor: false };
const AUTHOR = { isAdmin: false, isAuthor: true };
const ADMIN = { isAdmin: true, isAuthor: false };
const ADMIN_AUTHOR = { isAdmin: true, isAuthor: true };

/** Whether each of the four may do it while the question has an answer, and who may while it has none. */
test.each<[BoardAction, answered: boolean[], unanswered: boolean[]]>([
  ['deleteQuestion', [false, false, true, true], [false, false, true, true]],
  ['answer', [false, false, false, false], [true, true, true, true]],
  ['editAnswer', [false, false, false, true], [false, false, false, true]],
  ['deleteAnswer', [false, false, true, true], [false, false, true, true]],
  ['comment', [true, true, true, true], [false, false, false, false]],
  ['editComment', [false, true, false, true], [false, true, false, true]],
  ['deleteComment', [false, false, true, true], [false, false, true, true]],
  ['removeFile', [false, true, false, true], [false, true, false, true]],
])('%s: a learner, its author, an administrator, an author who administers', (action, ...expected) => {
  const people = [LEARNER, AUTHOR, ADMIN, ADMIN_AUTHOR];
  const rights = [true, false].map((isAnswered) =>
    people.map((person) => mayOnBoard(action, { ...person, isAnswered })),
  );
  expect(rights).toEqual(expected);
});

const comment = (wiki_comment_id: number, parent_id: number | null = null, status = true) =>
  ({ wiki_comment_id, parent_id, status }) as WikiComment;

test.each<[string, WikiComment[], [id: number, depth: number][]]>([
  [
    'replies follow their comment',
    [comment(1), comment(2), comment(3, 1), comment(4, 3)],
    [
      [1, 1],
      [3, 2],
      [4, 3],
      [2, 1],
    ],
  ],
  [
    'a reply before its comment stays where it is',
    [comment(2, 1), comment(1)],
    [
      [2, 0],
      [1, 1],
    ],
  ],
  [
    'what was taken away is not shown, the replies to it are',
    [comment(1, null, false), comment(2, 1)],
    [[2, 0]],
  ],
])('%s', (_, comments, expected) => {
  expect(commentTree(comments).map((placed) => [placed.comment.wiki_comment_id, placed.depth])).toEqual(
    expected,
  );
});

test.each([
  ['https://files.example/a/101_1766500000000_ficha%20%2317.pdf', 'ficha #17.pdf'],
  ['https://files.example/a/2024_relatorio.pdf', '2024_relatorio.pdf'],
  [`https://files.example/a/${'a'.repeat(85)}`, 'a'.repeat(85)],
  [`https://files.example/a/${'a'.repeat(86)}`, `${'a'.repeat(82)}...`],
])('%s reads as %s', (address, name) => expect(attachmentName(address)).toBe(name));

test.each([
  ['https://files.example/a.pdf', true],
  ['javascript:alert(1)', false],
  ['data:text/html,x', false],
  ['//files.example/a.pdf', false],
  ['/competition/1', false],
  ['', false],
])('%s may be linked: %s', (address, isLinked) =>
  expect(webAddress(address) === address).toBe(isLinked && address !== ''),
);
