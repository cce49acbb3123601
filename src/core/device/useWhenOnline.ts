import { useEffect, useEffectEvent, useState } from 'react';
import { isOnline } from './platform';

/** Calls `callback` whenever the network returns while the component is shown. */
export function useWhenOnline(callback: () => void) {
  const comeBack = useEffectEvent(callback);
  useEffect(() => {
    const listener = () => comeBack();
    window.addEventListener('online', listener);
    return () => window.removeEventListener('online', listener);
  }, []);
}

/** Whether there has been a network since the component appeared. */
export function useOnceOnline(): boolean {
  const [wasOnline, setWasOnline] = useState(isOnline);
  useWhenOnline(() => setWasOnline(true));
  return wasOnline;
}
