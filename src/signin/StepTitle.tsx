import type { ReactNode } from 'react';

/** Names a step; its form refers to it. */
export const StepTitle = ({ children }: { children: ReactNode }) => (
  <h1 id="LoginForm__title" className="LoginForm__title">
    {children}
  </h1>
);
