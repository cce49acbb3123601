import { useState } from 'react';
import { useWhenOnline } from '~/core/device/useWhenOnline';

/** The address of a picture that cannot be had, and the way to tell of it. With the network it may come after all. */
export function useBrokenPicture() {
  const [broken, setBroken] = useState<string>();
  useWhenOnline(() => setBroken(undefined));
  return [broken, setBroken] as const;
}
