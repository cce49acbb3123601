import { type ReactNode, useContext, useMemo } from 'react';
import { createPath, UNSAFE_NavigationContext as NavigationContext } from 'react-router';
import { type Place, placeOf } from '~/core/addresses/pages';

interface HeldNavigationProps {
  /** calls `go` to open the page: at once, after people have confirmed, or not at all */
  pass: (to: Place, go: () => void) => void;
  children: ReactNode;
}

/** Makes links and calls of `useNavigate` inside ask `pass` before another page opens. */
export function HeldNavigation({ pass, children }: HeldNavigationProps) {
  const router = useContext(NavigationContext);
  const held = useMemo(() => {
    const { navigator } = router;
    type Move = typeof navigator.push;
    const hold =
      (move: Move): Move =>
      (to, ...rest) =>
        pass(placeOf(typeof to === 'string' ? to : createPath(to)), () => move(to, ...rest));
    return {
      ...router,
      navigator: { ...navigator, push: hold(navigator.push), replace: hold(navigator.replace) },
    };
  }, [router, pass]);
  return <NavigationContext value={held}>{children}</NavigationContext>;
}
