import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { MOBILE_MAX_WIDTH } from '~/core/device/platform';

export interface WindowSize {
  /** in pixels */
  windowWidth: number;
  /** true for the wide layout */
  isViewportFullScreenMode: boolean;
}

const FULL_SCREEN_ABOVE = 1140;

const WindowSizeContext = createContext<WindowSize | undefined>(undefined);

const readWindowSize = (): WindowSize => ({
  windowWidth: window.innerWidth,
  isViewportFullScreenMode: window.innerWidth > FULL_SCREEN_ABOVE,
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

/** Whether the window has the phone layout. Follows the window's size, unlike `isViewportMobile`. */
export const useIsPhoneLayout = () => (useWindowSize()?.windowWidth ?? 0) <= MOBILE_MAX_WIDTH;
