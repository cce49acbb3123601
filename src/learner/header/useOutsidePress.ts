import { type RefObject, useEffect, useEffectEvent } from 'react';

/** Calls back when something beside an element is pressed, as long as that matters. */
export function useOutsidePress(
  ref: RefObject<HTMLElement | null>,
  isWatching: boolean,
  onPress: () => void,
) {
  const press = useEffectEvent((event: PointerEvent) => {
    if (!ref.current?.contains(event.target as Node)) onPress();
  });
  useEffect(() => {
    if (!isWatching) return;
    document.addEventListener('pointerdown', press);
    return () => document.removeEventListener('pointerdown', press);
  }, [isWatching]);
}
