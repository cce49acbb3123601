import type { ReactNode } from 'react';

interface CaseProps {
  title: string;
  children: ReactNode;
  /** Shows the control as wide as on the smallest phone. */
  isNarrow?: boolean;
}

/** A state of a control with a caption. */
export function Case({ title, children, isNarrow }: CaseProps) {
  return (
    <section className={isNarrow ? 'Case Case--narrow' : 'Case'}>
      <h2 className="Case__title">{title}</h2>
      <div className="Case__stage">{children}</div>
    </section>
  );
}
