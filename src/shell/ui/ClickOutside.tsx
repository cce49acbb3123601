import { Fragment, type FragmentInstance, type ReactElement, useEffect, useEffectEvent, useRef } from 'react';
import { getGeneralCatchError } from '~/core/errors';

declare module 'react' {
  // React has it, its types do not know it yet.
  interface FragmentInstance {
    compareDocumentPosition(node: Node): number;
  }
}

interface ClickOutsideProps {
  children: ReactElement;
  /** called for every press of a mouse button or a finger beside the child */
  onClickOutside?: () => void;
}

/** Draws its child as it is and tells when people turn to something else. */
export function ClickOutside({ children, onClickOutside }: ClickOutsideProps) {
  const childRef = useRef<FragmentInstance>(null);
  const handlePress = useEffectEvent((event: PointerEvent) => {
    const position = childRef.current?.compareDocumentPosition(event.target as Node) ?? 0;
    if (position & Node.DOCUMENT_POSITION_CONTAINED_BY) return;
    try {
      onClickOutside?.();
    } catch (error) {
      getGeneralCatchError(error);
    }
  });

  useEffect(() => {
    const listen = (event: PointerEvent) => handlePress(event);
    // Before the press can take its own target off the page. Some phones tell of no mouse beside a control.
    document.addEventListener('pointerdown', listen, true);
    return () => document.removeEventListener('pointerdown', listen, true);
  }, []);

  return <Fragment ref={childRef}>{children}</Fragment>;
}
