import { type ReactNode, useId } from 'react';
import { useLocation } from 'react-router';
import { EditorShortcut, type ShortcutPlace } from '~/shell/EditorShortcut';
import './Block.css';

interface BlockProps {
  customClass: string;
  title: string;
  /** where administrators find what edits it */
  shortcuts: ShortcutPlace;
  children: ReactNode;
}

/** One part of the home, in a panel of its own. */
export function Block({ customClass, title, shortcuts, children }: BlockProps) {
  const titleId = useId();
  // Behind the home a block is the whole page.
  const Title = useLocation().pathname === '/home' ? 'h2' : 'h1';
  return (
    <section className={`Block ${customClass}`} aria-labelledby={titleId}>
      <div className="Panel">
        <div className="Block__header">
          <Title id={titleId} className="Block__title color-dark">
            {title}
          </Title>
          <EditorShortcut place={shortcuts} facts={{}} />
        </div>
        {children}
      </div>
    </section>
  );
}
