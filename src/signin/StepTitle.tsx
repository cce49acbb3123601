import type { ReactNode } from 'react';

/** Title of a step. The step's form refers to its id. */
export const StepTitle = ({ children }: { children: ReactNode }) => (
  <h1 id="LoginForm__title" className="LoginForm__title">
    {children}
  </h1>
);
