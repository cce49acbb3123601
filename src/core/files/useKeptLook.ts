import { useState } from 'react';
import { isNativeApp } from '../device/nativeShell';
import { useWhenOnline } from '../device/useWhenOnline';

/**
 * Where to load a logo or a style sheet of a company: at its address or, while that cannot be had in the mobile shell,
 * from what the device has kept of it. Browsers do so by themselves; the shell has only the application's own files
 * with it. The handlers belong on the element that loads it.
 */
export function useKeptLook(address: string) {
  const [instead, setInstead] = useState<{ of: string; address?: string }>();
  const isOwn = instead?.of !== address;
  const mayKeep = isNativeApp() && isOwn;
  useWhenOnline(() => setInstead(undefined));
  return {
    /** nothing while it cannot be had at all */
    address: isOwn ? address : instead.address,
    async onLoad() {
      if (!mayKeep) return;
      const { keepLook } = await import('./deviceLook');
      await keepLook(address).catch((error: unknown) => console.warn(error));
    },
    async onError() {
      const { findLook } = mayKeep ? await import('./deviceLook') : {};
      setInstead({ of: address, address: await findLook?.(address).catch(() => undefined) });
    },
  };
}
