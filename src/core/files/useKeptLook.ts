import { useState } from 'react';
import { isNativeApp } from '../nativeShell';

/**
 * Where to load a logo or a style sheet of a company: at its address or, once that cannot be had in the mobile shell,
 * from what the device has kept of it. Browsers do so by themselves; the shell has only the application's own files
 * with it. The handlers belong on the element that loads it.
 */
export function useKeptLook(address: string, onMissing?: () => void) {
  const [copy, setCopy] = useState<{ of: string; address: string }>();
  const isCopy = copy?.of === address;
  const mayKeep = isNativeApp() && !isCopy;
  return {
    address: isCopy ? copy.address : address,
    async onLoad() {
      if (!mayKeep) return;
      const { keepLook } = await import('./deviceLook');
      await keepLook(address).catch((error: unknown) => console.warn(error));
    },
    async onError() {
      const { findLook } = mayKeep ? await import('./deviceLook') : {};
      const kept = await findLook?.(address).catch(() => undefined);
      if (kept) setCopy({ of: address, address: kept });
      else onMissing?.();
    },
  };
}
