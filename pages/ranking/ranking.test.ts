/*
 * Renders two rows into a detached table and reads the cells back: a name with tags must come out
 * as literal text, and tied scores must keep their given positions.
 */
import { expect, test } from 'vitest';
import { renderLeaderboard } from './leaderboard';

test('the page shows the company’s ranking unchanged, with markup as text', () => {
  const table = document.createElement('table');
  table.createTBody();
  renderLeaderboard(
    [
      { pos: 1, name: 'Sul - <b>Ana</b>', score: '98,5' },
      { pos: 2, name: 'Norte - Bento', score: '98,5' },
    ],
    table,
  );
  const rows = Array.from(table.rows, ({ cells }) => Array.from(cells, (cell) => cell.textContent));
  expect(rows).toEqual([
    ['1', 'Sul - <b>Ana</b>', '98,5'],
    ['2', 'Norte - Bento', '98,5'],
  ]);
});
