import type { ReactNode } from 'react';

interface CaseProps {
  title: string;
  children: ReactNode;
  /** as wide as on the smallest phone */
  isNarrow?: boolean;
}

/** One state of a control under its caption. */
export function Case({ title, children, isNarrow }: CaseProps) {
  return (
    <section className={isNarrow ? 'Case Case--narrow' : 'Case'}>
      <h2 className="Case__title">{title}</h2>
      <div className="Case__stage">{children}</div>
    </section>
  );
}
