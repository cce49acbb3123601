import { useState } from 'react';
import { useWhenOnline } from '~/core/device/useWhenOnline';

/**
 * Address of a picture that could not be loaded, with a function to set it. Reset when the network returns,
 * because the picture may load then.
 */
export function useBrokenPicture() {
  const [broken, setBroken] = useState<string>();
  useWhenOnline(() => setBroken(undefined));
  return [broken, setBroken] as const;
}
