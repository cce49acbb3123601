import { createContext, type ReactNode, useContext } from 'react';

/**
 * Name of the surrounding part of the page, such as a table's row or a field; empty outside of such parts.
 */
const PartName = createContext('');

interface NamedPartProps {
  name?: ReactNode;
  /** ignores the names of surrounding parts, for dialogs */
  isApart?: boolean;
  children: ReactNode;
}

/**
 * Adds its name to the accessible names of the controls inside, so that screen readers say "Remove 2" instead
 * of "Remove" in every row. Only texts and numbers work as `name`.
 */
export function NamedPart({ name, isApart = false, children }: NamedPartProps) {
  const around = useContext(PartName);
  const own = typeof name === 'string' || typeof name === 'number' ? String(name) : '';
  return <PartName value={isApart ? own : joined(own, around)}>{children}</PartName>;
}

/** Joins both names, unless `name` already contains `part`. */
function joined(name: string, part: string) {
  if (!part || name.toLowerCase().includes(part.toLowerCase())) return name;
  return name ? `${name} ${part}` : part;
}

/** Adds the name of the surrounding `NamedPart`, such as a table's row, to a control's accessible name. */
export function useWholeName<Name extends string | undefined>(name: Name) {
  const part = useContext(PartName);
  return name && joined(name, part);
}

/** Adds the surrounding part's name for screen readers, after a control's visible name. */
export function OfPart() {
  const part = useContext(PartName);
  return part && <span className="visually-hidden"> {part}</span>;
}
