import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { isViewportMobile, isWindowUpTo } from '~/core/device/platform';

export interface WindowSize {
  /** in pixels */
  windowWidth: number;
  /** true for the wide layout */
  isViewportFullScreenMode: boolean;
}

/** Largest width without the wide layout. */
const NARROW_MAX_WIDTH = 1140;

const WindowSizeContext = createContext<WindowSize | undefined>(undefined);

const readWindowSize = (): WindowSize => ({
  windowWidth: window.innerWidth,
  isViewportFullScreenMode: !isWindowUpTo(NARROW_MAX_WIDTH),
});

export function WindowSizeProvider({ children }: { children: ReactNode }) {
  const [size, setSize] = useState(readWindowSize);

  useEffect(() => {
    const update = () => setSize(readWindowSize());
    window.addEventListener('resize', update);
    return () => window.removeEventListener('resize', update);
  }, []);

  return <WindowSizeContext.Provider value={size}>{children}</WindowSizeContext.Provider>;
}

export function useWindowSize(): WindowSize | undefined {
  const size = useContext(WindowSizeContext);
  if (!size) console.error('useWindowSize deve ser utilizado dentro de um WindowSizeProvider');
  return size;
}

/** `isWindowUpTo` for components: follows the window's size. */
export function useIsWindowUpTo(width: number) {
  useWindowSize();
  return isWindowUpTo(width);
}

/** Whether the window has the phone layout. Follows the window's size, unlike `isViewportMobile`. */
export function useIsPhoneLayout() {
  useWindowSize();
  return isViewportMobile();
}
