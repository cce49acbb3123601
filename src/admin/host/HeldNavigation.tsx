import { type ReactNode, useContext, useMemo } from 'react';
import { UNSAFE_NavigationContext as NavigationContext, type To } from 'react-router';
import type { Place } from '~/core/pages';

interface HeldNavigationProps {
  /** goes on at once, or after a question, or not at all */
  pass: (to: Place, go: () => void) => void;
  children: ReactNode;
}

const placeOf = (to: To): Place => {
  const { pathname = '', search = '' } = typeof to === 'string' ? new URL(to, 'http://page') : to;
  return { pathname, search };
};

/** Lets every link and every `useNavigate` inside ask before they lead away. */
export function HeldNavigation({ pass, children }: HeldNavigationProps) {
  const router = useContext(NavigationContext);
  const held = useMemo(() => {
    const { navigator } = router;
    type Move = typeof navigator.push;
    const hold =
      (move: Move): Move =>
      (to, ...rest) =>
        pass(placeOf(to), () => move(to, ...rest));
    return {
      ...router,
      navigator: { ...navigator, push: hold(navigator.push), replace: hold(navigator.replace) },
    };
  }, [router, pass]);
  return <NavigationContext value={held}>{children}</NavigationContext>;
}
