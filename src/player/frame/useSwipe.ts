import { type TouchEvent, useState } from 'react';

const COMPLETE_FROM = 100;

interface SwipeOptions {
  canGoNext: boolean;
  canGoBack: boolean;
  onNext: () => void;
  onBack: () => void;
}

/** Follows a finger sideways; lifting it after 100 pixels turns the page. */
export function useSwipe({ canGoNext, canGoBack, onNext, onBack }: SwipeOptions) {
  const [start, setStart] = useState<{ x: number; y: number }>();
  const [offset, setOffset] = useState(0);

  const onTouchMove = ({ touches }: TouchEvent) => {
    const touch = touches[0];
    if (!start || !touch) return;
    const dx = touch.clientX - start.x;
    const dy = touch.clientY - start.y;
    if (Math.abs(dx) <= Math.abs(dy)) return;
    if (dx < 0 ? canGoNext : canGoBack) setOffset(Math.round(dx));
  };

  const onTouchEnd = () => {
    if (offset < -COMPLETE_FROM) onNext();
    if (offset > COMPLETE_FROM) onBack();
    setStart(undefined);
    setOffset(0);
  };

  return {
    offset,
    handlers: {
      onTouchStart: ({ touches }: TouchEvent) =>
        touches[0] && setStart({ x: touches[0].clientX, y: touches[0].clientY }),
      onTouchMove,
      onTouchEnd,
      onTouchCancel: onTouchEnd,
    },
  };
}
