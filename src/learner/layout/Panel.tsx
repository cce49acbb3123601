import type { ReactNode } from 'react';
import './Panel.css';

/** The white card that holds a section of an environment. */
export const Panel = ({ children }: { children: ReactNode }) => (
  <div className="Panel Panel--card">{children}</div>
);
