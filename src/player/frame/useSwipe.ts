import { type TouchEvent, useState } from 'react';

const COMPLETE_FROM = 100;

/**
 * Touches on these elements don't turn the page: they have sideways gestures of their own, or are dialogs.
 */
const MOVED_BY_ITSELF = 'table, input, textarea, video, audio, [aria-modal]';

interface SwipeOptions {
  canGoNext: boolean;
  canGoBack: boolean;
  onNext: () => void;
  onBack: () => void;
}

/** Moves the page with the finger, and turns it after at least 100 pixels. */
export function useSwipe({ canGoNext, canGoBack, onNext, onBack }: SwipeOptions) {
  const [start, setStart] = useState<{ x: number; y: number }>();
  const [offset, setOffset] = useState(0);

  const onTouchStart = ({ touches, target }: TouchEvent) => {
    const touch = touches[0];
    if (touch && !(target as Element).closest(MOVED_BY_ITSELF)) {
      setStart({ x: touch.clientX, y: touch.clientY });
    }
  };

  const onTouchMove = ({ touches }: TouchEvent) => {
    const touch = touches[0];
    if (!start || !touch) return;
    const dx = touch.clientX - start.x;
    const dy = touch.clientY - start.y;
    if (Math.abs(dx) <= Math.abs(dy)) return;
    if (dx < 0 ? canGoNext : canGoBack) setOffset(Math.round(dx));
  };

  const reset = () => {
    setStart(undefined);
    setOffset(0);
  };

  const onTouchEnd = () => {
    if (offset < -COMPLETE_FROM) onNext();
    if (offset > COMPLETE_FROM) onBack();
    reset();
  };

  return {
    offset,
    handlers: { onTouchStart, onTouchMove, onTouchEnd, onTouchCancel: reset },
  };
}
