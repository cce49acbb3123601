import type { ReactNode } from 'react';
import './Panel.css';

/** White card around the content of an environment's page. */
export const Panel = ({ children }: { children: ReactNode }) => (
  <div className="Panel Panel--card">{children}</div>
);
