/*
 * Presses and tabs around a small panel inside a focusable `main`, and counts the calls of
 * `onClickOutside`.
 */
import { screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { drawInApp } from '../../../../tests/drawInApp';
import { ClickOutside } from './ClickOutside';

test('a press on text in a panel keeps it open, a press or the focus beside it closes it', async () => {
  const close = vi.fn();
  const { user } = drawInApp(
    <main tabIndex={-1}>
      <ClickOutside onClickOutside={close}>
        <p>Coffee</p>
      </ClickOutside>
      <button type="button">Next</button>
    </main>,
  );
  const page = screen.getByRole('main');
  await user.click(screen.getByText('Coffee'));
  expect(document.activeElement).toBe(page);
  expect(close).not.toHaveBeenCalled();

  // `main` has had the focus since the press on the text, so this press causes no `focusin` and
  // counts once, through `pointerdown`.
  await user.click(page);
  expect(close).toHaveBeenCalledOnce();
  await user.tab();
  expect(close).toHaveBeenCalledTimes(2);
});
