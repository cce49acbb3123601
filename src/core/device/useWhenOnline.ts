import { useEffect, useEffectEvent } from 'react';

/** Calls back each time the network returns while the screen is shown. */
export function useWhenOnline(callback: () => void) {
  const comeBack = useEffectEvent(callback);
  useEffect(() => {
    const listener = () => comeBack();
    window.addEventListener('online', listener);
    return () => window.removeEventListener('online', listener);
  }, []);
}
