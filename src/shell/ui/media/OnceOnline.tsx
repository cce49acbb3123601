import type { ReactNode } from 'react';
import { useOnceOnline } from '~/core/device/useWhenOnline';
import { MediaFailure } from './MediaFailure';

interface OnceOnlineProps {
  /** the content is stored on the device */
  isOnDevice?: boolean;
  children: ReactNode;
}

/**
 * Delays frames until there is a network, because frames report no errors and would show the browser's own
 * error page. Loaded content stays when the network is lost.
 */
export function OnceOnline({ isOnDevice = false, children }: OnceOnlineProps) {
  const wasOnline = useOnceOnline();
  return isOnDevice || wasOnline ? children : <MediaFailure text="vyx.ui.networkneeded" />;
}
