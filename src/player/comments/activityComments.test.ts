/*
 * Puts a raw list into a real store and reads it back through the selector, which covers the
 * grouping by parent, the removal of duplicates and the filter for hidden answers together.
 */
import { expect, test } from 'vitest';
import { setEntity } from '~/core/store/entities';
import { createAppStore } from '~/core/store/store';
import { selectActivityThread } from './activityComments';

test('a comment has each of its answers once, whether the service lists them beside the comment or inside it, and no hidden ones', () => {
  const silvia = { userId: 109, name: 'Sílvia' };
  const beside = { activityCommentId: 2, parentId: 1, comment: 'Da torra.', user: silvia };
  // Answer 2 comes twice, answer 3 only inside its comment and with its id in the other field.
  // Number 4 is a hidden answer and drops out, while 5 has the same status but no parent, so it
  // stays.
  const results = [
    {
      activityCommentId: 1,
      comment: 'Trinta dias?',
      name: 'Ana',
      userId: 101,
      children: [beside, { id: 3 }],
    },
    beside,
    { activityCommentId: 4, parentId: 1, status: false },
    { activityCommentId: 5, parentId: null, status: false, user: silvia },
  ];
  const { dispatch, getState } = createAppStore();
  dispatch(setEntity('activityComments', { results }));
  // The lengths of the lists must match exactly, so a second copy of answer 2 would fail here.
  expect(selectActivityThread(getState())).toMatchObject([
    {
      ...{ id: 1, answerTo: 1, name: 'Ana', userId: 101 },
      answers: [
        { id: 2, answerTo: 1, name: 'Sílvia', userId: 109 },
        { id: 3, answerTo: 1 },
      ],
    },
    { id: 5, name: 'Sílvia', answers: [] },
  ]);
});
