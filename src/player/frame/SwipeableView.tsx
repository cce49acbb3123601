/*
 * Wraps a page so that it follows the finger and slides in from the proper side. The key on the
 * page number mounts the element and its children anew at each turn.
 */
import { type ReactNode, useState } from 'react';
import './SwipeableView.css';
import { useSwipe } from './useSwipe';

interface SwipeableViewProps {
  /** Counts from 1. */
  activeView: number;
  maxView: number;
  /** Whether swiping turns the pages. */
  allowNavigate: boolean;
  onViewChanged: (page: number) => void;
  children: ReactNode;
}

export function SwipeableView(props: SwipeableViewProps) {
  const { activeView, maxView, allowNavigate, onViewChanged, children } = props;
  const [shown, setShown] = useState({ view: activeView, direction: '' });
  // Setting state while rendering makes React render again before anything is shown. The condition
  // ends the loop, since `shown.view` then equals `activeView`. From page 2 to 3 the direction is
  // right to left.
  if (shown.view !== activeView) {
    const direction = activeView > shown.view ? 'right-to-left' : 'left-to-right';
    setShown({ view: activeView, direction });
  }

  const { offset, handlers } = useSwipe({
    canGoNext: allowNavigate && activeView < maxView,
    canGoBack: allowNavigate && activeView > 1,
    onNext: () => onViewChanged(activeView + 1),
    onBack: () => onViewChanged(activeView - 1),
  });

  return (
    <div
      key={activeView}
      className={`SwipeableView${shown.direction && ` SwipeableView--${shown.direction}`}`}
      style={{ marginLeft: offset, marginRight: -offset }}
      {...handlers}
    >
      {children}
    </div>
  );
}
