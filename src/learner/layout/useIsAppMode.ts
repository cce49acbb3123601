import { isNativeApp } from '~/core/device/nativeShell';
import { useWindowSize } from '~/shell/theme/WindowSizeProvider';

/**
 * Whether the page runs in the mobile app on a screen smaller than a desktop's. Elements then have an
 * `--app-mode` class.
 */
export function useIsAppMode(): boolean {
  const size = useWindowSize();
  return isNativeApp() && !size?.isViewportFullScreenMode;
}
