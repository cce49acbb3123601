/*
 * Draws the common frame of the home's blocks: a labelled section with a heading, optional
 * shortcuts to editors and the content. The title is also provided through a context, so that
 * components deep in the content can read it without being passed it.
 */
import { createContext, type ReactNode, useId } from 'react';
import { useLocation } from 'react-router';
import { EditorShortcut, type ShortcutPlace } from '~/shell/EditorShortcut';
import { classNames } from '~/shell/ui/display/classNames';
import './Block.css';

/**
 * Outside a block, readers get the empty default instead of an error.
 */
export const BlockTitle = createContext('');

interface BlockProps {
  customClass: string;
  title: string;
  titleClass?: string;
  /** Administrators' links to the editors of this block. */
  shortcuts?: ShortcutPlace;
  children: ReactNode;
}

export function Block({ customClass, title, titleClass, shortcuts, children }: BlockProps) {
  // Links the section to its heading; a generated id keeps several blocks on one page from
  // clashing.
  const titleId = useId();
  // On a page of its own, a block's title is the page's title.
  const Title = useLocation().pathname === '/home' ? 'h2' : 'h1';
  return (
    <section className={`Block ${customClass}`} aria-labelledby={titleId}>
      <div className="Panel">
        <div className="Block__header">
          <Title id={titleId} className={classNames('Block__title color-dark', titleClass)}>
            {title}
          </Title>
          {shortcuts && <EditorShortcut place={shortcuts} facts={{}} />}
        </div>
        <BlockTitle value={title}>{children}</BlockTitle>
      </div>
    </section>
  );
}
