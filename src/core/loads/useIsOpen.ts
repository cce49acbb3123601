import { useEffect, useRef } from 'react';

/** Whether a view is still there, for what goes on when it has been left. */
export function useIsOpen() {
  const isOpen = useRef(false);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);
  return isOpen;
}
