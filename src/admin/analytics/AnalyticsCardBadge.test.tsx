/*
 * Checks that the badge shortens numbers from 1000 up and swaps in the full value under the
 * pointer. 12345 becomes 12.345 and then "12.3k", while texts pass unchanged.
 */
import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { AnalyticsCardBadge } from './AnalyticsCardBadge';

test.each([
  [999, '999'],
  [1000, '1.0k'],
  [12_345, '12.3k'],
  ['33.33%', '33.33%'],
])('the figure %s is shown as %s, and in full under the pointer', async (value, short) => {
  render(<AnalyticsCardBadge label="Total" value={value} />);
  const figure = screen.getByText(short);
  await userEvent.hover(figure);
  // The same element is read again, since hovering changes only its text.
  expect(figure.textContent).toBe(String(value));
  await userEvent.unhover(figure);
  expect(figure.textContent).toBe(short);
});
