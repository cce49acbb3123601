import { type ReactNode, useState } from 'react';
import { isOnline } from '~/core/device/platform';
import { useWhenOnline } from '~/core/device/useWhenOnline';
import { MediaFailure } from './MediaFailure';

interface OnceOnlineProps {
  /** it needs no network */
  isOnDevice?: boolean;
  children: ReactNode;
}

/**
 * For pages in frames, which tell of no failure: without a network they wait for it, rather than show the browser's own
 * error. What has loaded stays when the network goes.
 */
export function OnceOnline({ isOnDevice = false, children }: OnceOnlineProps) {
  const [isMissing, setIsMissing] = useState(!isOnDevice && !isOnline());
  useWhenOnline(() => setIsMissing(false));
  return isMissing ? <MediaFailure text="vyx.ui.networkneeded" /> : children;
}
