import { Fragment, type FragmentInstance, type ReactElement, useEffect, useEffectEvent, useRef } from 'react';
import { logFailure } from '~/core/log';

declare module 'react' {
  // React already supports fragment refs, but its types don't.
  interface FragmentInstance {
    compareDocumentPosition(node: Node): number;
  }
}

interface ClickOutsideProps {
  children: ReactElement;
  /** called when people press the mouse or a finger outside the child, or move the focus there */
  onClickOutside?: () => void;
}

export function ClickOutside({ children, onClickOutside }: ClickOutsideProps) {
  const childRef = useRef<FragmentInstance>(null);
  const turnTo = useEffectEvent((event: Event) => {
    const position = childRef.current?.compareDocumentPosition(event.target as Node) ?? 0;
    if (position & Node.DOCUMENT_POSITION_CONTAINED_BY) return;
    // A press on plain text inside the child, in Safari also on a button or a tick box, focuses the nearest
    // focusable element around the child.
    if (event.type === 'focusin' && position & Node.DOCUMENT_POSITION_CONTAINS) return;
    try {
      onClickOutside?.();
    } catch (error) {
      logFailure(error);
    }
  });

  useEffect(() => {
    const listening = new AbortController();
    const listen = (event: Event) => turnTo(event);
    // Listens to `pointerdown`, because a click may remove its own target, and some phones send no mouse
    // events for clicks on plain text.
    for (const type of ['pointerdown', 'focusin']) {
      document.addEventListener(type, listen, { capture: true, signal: listening.signal });
    }
    return () => listening.abort();
  }, []);

  return <Fragment ref={childRef}>{children}</Fragment>;
}
