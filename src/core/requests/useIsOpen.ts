import { useEffect, useRef } from 'react';

/** Whether the component is still shown, for work that continues after people have left. */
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
