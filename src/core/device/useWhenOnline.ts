import { useEffect, useEffectEvent } from 'react';

/** Calls `callback` whenever the network returns while the component is shown. */
export function useWhenOnline(callback: () => void) {
  const comeBack = useEffectEvent(callback);
  useEffect(() => {
    const listener = () => comeBack();
    window.addEventListener('online', listener);
    return () => window.removeEventListener('online', listener);
  }, []);
}
