import { createContext, type ReactNode, useContext } from 'react';

/** The name of what a control stands in, such as a row of a table or a picture's field; none without it. */
const PartName = createContext('');

interface NamedPartProps {
  name?: ReactNode;
  /** has nothing to do with what is around it, as a dialog */
  isApart?: boolean;
  children: ReactNode;
}

/**
 * Hands its name to the controls inside, which others on the page may resemble: those who do not see where a button
 * stands hear "Remove 2". Text alone can be handed on.
 */
export function NamedPart({ name, isApart = false, children }: NamedPartProps) {
  const around = useContext(PartName);
  const own = typeof name === 'string' || typeof name === 'number' ? String(name) : '';
  return <PartName value={isApart ? own : joined(own, around)}>{children}</PartName>;
}

/** Leaves out what the name says already. */
function joined(name: string, part: string) {
  if (!part || name.toLowerCase().includes(part.toLowerCase())) return name;
  return name ? `${name} ${part}` : part;
}

/** The whole name of a control that is given its name as a text. */
export function useWholeName<Name extends string | undefined>(name: Name) {
  const part = useContext(PartName);
  return name && joined(name, part);
}

/** Ends the name of a control that shows it. */
export function OfPart() {
  const part = useContext(PartName);
  return part && <span className="visually-hidden"> {part}</span>;
}
