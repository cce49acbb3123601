/*
 * Draws a header button with a body that it folds and unfolds. The parent owns the state: a click
 * only calls `onToggle`, and nothing moves until a new `isOpen` arrives.
 */
import { type ReactNode, useId } from 'react';
import './Accordion.css';
import { Icon } from './Icon';

interface AccordionProps {
  title: ReactNode;
  isOpen: boolean;
  onToggle: () => void;
  /** stays on the page while folded, so typed texts are kept */
  children: ReactNode;
}

export function Accordion({ title, isOpen, onToggle, children }: AccordionProps) {
  // Ties the header to its body through `aria-controls`, and differs between accordions on the
  // same page.
  const id = useId();
  return (
    <div className="AccordionContainer">
      <button
        type="button"
        className="AccordionHeader"
        aria-expanded={isOpen}
        aria-controls={id}
        onClick={onToggle}
      >
        <Icon name="suitcase" className="AccordionHeader__StartIcon" />
        <span className="AccordionHeader__Title">{title}</span>
        <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} className="AccordionHeader__EndIcon" />
      </button>
      <div id={id} className={isOpen ? 'AccordionBody__Open' : 'AccordionBody__Close'} hidden={!isOpen}>
        {children}
      </div>
    </div>
  );
}
