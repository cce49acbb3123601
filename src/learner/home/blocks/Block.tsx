import { type ReactNode, useId } from 'react';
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
  return (
    <section className={`Block ${customClass}`} aria-labelledby={titleId}>
      <div className="Panel">
        <div className="Block__header">
          <h2 id={titleId} className="Block__title color-dark">
            {title}
          </h2>
          <EditorShortcut place={shortcuts} facts={{}} />
        </div>
        {children}
      </div>
    </section>
  );
}
