/*
 * Checks the board's rules as plain functions, without a screen or a service: rights, the order of
 * comments, the names of attachments and the addresses that may become links. Each table row is
 * one case, and its values also form the test's title.
 */
import { expect, test } from 'vitest';
import { webAddress } from '~/core/addresses/addresses';
import { attachmentName } from './attachedFiles';
import { type BoardAction, mayOnBoard } from './boardRights';
import { commentTree } from './commentTree';
import type { WikiComment } from './questions';

const PEOPLE = {
  learner: { isAdmin: false, isAuthor: false },
  author: { isAdmin: false, isAuthor: true },
  admin: { isAdmin: true, isAuthor: false },
  'author who is an admin': { isAdmin: true, isAuthor: true },
};
/**
 * The order of `PEOPLE` matters here and in the two lists below, because `toEqual` compares lists
 * in order.
 */
const EVERYBODY = Object.keys(PEOPLE);
const ADMINS = ['admin', 'author who is an admin'];
const AUTHORS = ['author', 'author who is an admin'];

test.each<[BoardAction, onAnswered: string[], onOpen: string[]]>([
  ['deleteQuestion', ADMINS, ADMINS],
  ['answer', [], EVERYBODY],
  ['editAnswer', ['author who is an admin'], ['author who is an admin']],
  ['deleteAnswer', ADMINS, ADMINS],
  ['comment', EVERYBODY, []],
  ['editComment', AUTHORS, AUTHORS],
  ['deleteComment', ADMINS, ADMINS],
  ['removeFile', AUTHORS, AUTHORS],
])('who may %s: %s on an answered question, %s on an open one', (action, ...expected) => {
  // Returning an empty list makes `flatMap` drop the people who lack the right.
  const whoMay = (isAnswered: boolean) =>
    Object.entries(PEOPLE).flatMap(([name, person]) =>
      mayOnBoard(action, { ...person, isAnswered }) ? name : [],
    );
  expect([whoMay(true), whoMay(false)]).toEqual(expected);
});

/**
 * Has only the fields that `commentTree` reads, hence the cast.
 */
const comment = (wiki_comment_id: number, parent_id: number | null = null, status = true) =>
  ({ wiki_comment_id, parent_id, status }) as WikiComment;

/** The expected texts list each comment's id with its depth, in the order of drawing. */
test.each([
  ['replies follow their comment', [comment(1), comment(2), comment(3, 1), comment(4, 3)], '1:1 3:2 4:3 2:1'],
  ['a reply that comes before its comment stays there', [comment(2, 1), comment(1)], '2:0 1:1'],
  ['a deleted comment leaves the replies to it', [comment(1, null, false), comment(2, 1)], '1:1 2:0'],
])('in a tree of comments, %s', (_, comments, expected) => {
  // For example, 3:2 stands for comment 3 as a direct reply to a comment on the answer.
  const drawn = commentTree(comments).map((placed) => `${placed.comment.wiki_comment_id}:${placed.depth}`);
  expect(drawn.join(' ')).toBe(expected);
});

// A name of 85 letters stays whole. One of 86 is cut to 82 letters and three dots, which makes 85
// again.
test.each([
  ['https://files.example/a/101_1766500000000_ficha%20%2317.pdf', 'ficha #17.pdf'],
  ['https://files.example/a/2024_relatorio.pdf', '2024_relatorio.pdf'],
  [`https://files.example/a/${'a'.repeat(85)}`, 'a'.repeat(85)],
  [`https://files.example/a/${'a'.repeat(86)}`, `${'a'.repeat(82)}...`],
])('the attachment %s has the name %s', (address, name) => expect(attachmentName(address)).toBe(name));

// An address without a scheme is refused too, even if it starts with two slashes.
test.each([
  ['https://files.example/a.pdf', true],
  ['javascript:alert(1)', false],
  ['data:text/html,x', false],
  ['//files.example/a.pdf', false],
  ['/competition/1', false],
])('webAddress accepts %s: %s', (address, isLinked) =>
  expect(webAddress(address) !== undefined).toBe(isLinked),
);
