/*
 * Checks the two parts of comments that hold their own logic: splitting a typed text into shown
 * text and mentioned ids, and the like button's handling of quick presses. The button's test
 * collects each save in `sent` and ends it by hand, so its steps depend on each other: `sent[1]`
 * exists only once `sent[0]` has been taken.
 */
import { act, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { drawInApp } from '../../../tests/drawInApp';
import { LikeButton } from './LikeButton';
import { readMentions } from './mentions';

test.each([
  ['@[Ana Lima](123) ok', '@Ana Lima ok', ['123']],
  ['[Resumo] da safra (2024), veja @ana', '[Resumo] da safra (2024), veja @ana', []],
  ['@[Ana](1) e @[Davi](2), mas @[Ana](1) antes', '@Ana e @Davi, mas @Ana antes', ['1', '2']],
])('the comment %s shows as %s', (typed, text, userIds) => {
  expect(readMentions(typed)).toEqual({ text, userIds });
});

test('after several quick presses, a like ends in the last state, and goes back if it is refused', async () => {
  const sent: { isLiked: boolean; take: () => void; refuse: () => void }[] = [];
  const onChange = (isLiked: boolean) =>
    new Promise<void>((take, refuse) => void sent.push({ isLiked, take, refuse }));
  const { user } = drawInApp(<LikeButton count={3} onChange={onChange} />);
  const heart = screen.getByRole('button');
  // Reads only the last character, so the counts must stay below 10.
  const count = () => heart.parentElement?.textContent?.slice(-1);

  await user.dblClick(heart);
  // The second press only changes the wanted state while the first save is open: 3 + 1 - 1 likes,
  // one request.
  expect([count(), sent.length]).toEqual(['3', 1]);
  await act(async () => sent[0]?.take());
  await act(async () => sent[1]?.take());
  expect(sent.map(({ isLiked }) => isLiked)).toEqual([true, false]);

  await user.click(heart);
  expect(count()).toBe('4');
  await act(async () => sent[2]?.refuse());
  expect(count()).toBe('3');
});
