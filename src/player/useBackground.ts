import type { CSSProperties } from 'react';
import { isViewportMobile } from '~/core/device/platform';
import { useAppSelector } from '~/core/store/store';
import { useWindowSize } from '~/shell/theme/WindowSizeProvider';
import { classNames } from '~/shell/ui/display/classNames';

/**
 * Background of the activities: the module's picture. On phones, the whole page shows the picture instead.
 */
export function useBackground(): { className: string; style?: CSSProperties } {
  const activityBackground = useAppSelector((state) => state.ui.activityBackground);
  const isCameraOn = useAppSelector((state) => state.ui.isCameraOn);
  // Renders the component again when the window changes its size, because only narrow windows show the
  // picture behind the whole page.
  useWindowSize();
  const isBehindPage = Boolean(activityBackground) && isViewportMobile();
  const isOwn = activityBackground && !isBehindPage && !isCameraOn;
  return {
    className: classNames(
      (isCameraOn || isBehindPage) && 'Activity__main--bgtransparent',
      activityBackground && 'Activity__main--picture',
    ),
    style: isOwn ? { background: `url(${JSON.stringify(activityBackground)}) center / cover` } : undefined,
  };
}
