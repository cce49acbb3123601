import { isNativeApp } from '~/core/device/nativeShell';
import { useWindowSize } from '~/shell/theme/WindowSizeProvider';

/** Inside the mobile shell, on anything smaller than a desktop; the frame's blocks have an `--app-mode` for it. */
export function useIsAppMode(): boolean {
  const size = useWindowSize();
  return isNativeApp() && !size?.isViewportFullScreenMode;
}
