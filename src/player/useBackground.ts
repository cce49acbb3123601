import type { CSSProperties } from 'react';
import { isViewportMobile } from '~/core/platform';
import { useAppSelector } from '~/core/store/store';
import { useWindowSize } from '~/shell/theme/WindowSizeProvider';
import { classNames } from '~/shell/ui/classNames';

/** What lies behind the activities: the module's own picture, which on phones the whole page shows. */
export function useBackground(): { className: string; style?: CSSProperties } {
  const activityBackground = useAppSelector((state) => state.ui.activityBackground);
  const isCameraOn = useAppSelector((state) => state.ui.isCameraOn);
  // Asks again with every change of the window.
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
