import { Fragment, type FragmentInstance, type ReactElement, useEffect, useEffectEvent, useRef } from 'react';
import { getGeneralCatchError } from '~/core/http/errors';

declare module 'react' {
  // React has it, its types do not know it yet.
  interface FragmentInstance {
    compareDocumentPosition(node: Node): number;
  }
}

interface ClickOutsideProps {
  children: ReactElement;
  /** called for every press of a mouse button or a finger beside the child, and when the focus goes there */
  onClickOutside?: () => void;
}

/** Draws its child as it is and tells when people turn to something else. */
export function ClickOutside({ children, onClickOutside }: ClickOutsideProps) {
  const childRef = useRef<FragmentInstance>(null);
  const turnTo = useEffectEvent((event: Event) => {
    const position = childRef.current?.compareDocumentPosition(event.target as Node) ?? 0;
    if (position & Node.DOCUMENT_POSITION_CONTAINED_BY) return;
    try {
      onClickOutside?.();
    } catch (error) {
      getGeneralCatchError(error);
    }
  });

  useEffect(() => {
    const listening = new AbortController();
    const listen = (event: Event) => turnTo(event);
    // Before the press can take its own target off the page. Some phones tell of no mouse beside a control.
    for (const type of ['pointerdown', 'focusin']) {
      document.addEventListener(type, listen, { capture: true, signal: listening.signal });
    }
    return () => listening.abort();
  }, []);

  return <Fragment ref={childRef}>{children}</Fragment>;
}
