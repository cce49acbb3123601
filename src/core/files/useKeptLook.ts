import { useState } from 'react';
import { isNativeApp } from '../device/nativeShell';
import { useWhenOnline } from '../device/useWhenOnline';

/**
 * Returns the address of a company's logo or style sheet, or of the copy that the mobile app has stored. The
 * element that loads it needs `onLoad` and `onError`.
 */
export function useKeptLook(address: string) {
  const [instead, setInstead] = useState<{ of: string; address?: string }>();
  const isOwn = instead?.of !== address;
  const mayKeep = isNativeApp() && isOwn;
  useWhenOnline(() => setInstead(undefined));
  return {
    /** undefined if the file cannot be loaded from anywhere */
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
