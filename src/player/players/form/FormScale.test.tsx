/*
 * Checks that `FormScale` draws a huge scale only in part.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { FormScale } from './FormScale';

test('a long scale shows its first values and the chosen one', () => {
  render(<FormScale from={0} to={1_000_000} value={5000} onChange={() => {}} />);
  // The first 200 values, 0 to 199, plus the chosen 5000.
  expect(screen.getAllByRole('radio')).toHaveLength(201);
  expect(screen.getByRole('radio', { name: '5000' })).toHaveProperty('checked', true);
});
