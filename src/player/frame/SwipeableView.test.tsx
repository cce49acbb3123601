/*
 * Plays the same swipe on a dialog inside the view and on the page itself.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { SwipeableView } from './SwipeableView';

test('swiping turns the page, but not in a dialog over it', () => {
  const onViewChanged = vi.fn();
  render(
    <SwipeableView activeView={1} maxView={2} allowNavigate onViewChanged={onViewChanged}>
      <p>page</p>
      <div role="dialog" aria-modal="true">
        picture
      </div>
    </SwipeableView>,
  );
  // The dialog goes first, while no call has been recorded yet.
  for (const text of ['picture', 'page']) {
    const touched = screen.getByText(text);
    fireEvent.touchStart(touched, { touches: [{ clientX: 300, clientY: 100 }] });
    // Moves 150 pixels left and 10 down: mostly sideways and beyond the 100 needed, so page 1
    // turns to 2.
    fireEvent.touchMove(touched, { touches: [{ clientX: 150, clientY: 110 }] });
    fireEvent.touchEnd(touched);
    expect(onViewChanged.mock.calls).toEqual(text === 'page' ? [[2]] : []);
  }
});
