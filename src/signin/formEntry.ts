import type { Location } from 'react-router';
import type { LoginStep } from './steps';

/** What the browser's history keeps of the sign-in form. Each step has an entry, so that Back leads to the one before. */
export interface FormEntry {
  /** the visitor has named the company, and may have named the wrong one */
  isChosen?: boolean;
  /** nothing for the step that the company's state asks for */
  step?: LoginStep;
  /** part of a step */
  view?: string;
  /** how many entries lie between this one and the form's first */
  depth?: number;
  /** key of the first, which stands for the visit */
  visit?: string;
}

export const formEntryOf = ({ state }: Pick<Location, 'state'>) => (state ?? {}) as FormEntry;

export const nextEntry = (location: Location, step: LoginStep, view?: string): FormEntry => {
  const { depth = 0, visit = location.key, isChosen } = formEntryOf(location);
  return { isChosen, step, view, depth: depth + 1, visit };
};

/** How long to wait for the browser to go back. Signing in goes on without it. */
const PATIENCE_MS = 1000;

/** Goes back to the form's first entry, so that the next address can take its place. */
export async function leaveSteps() {
  const { depth } = formEntryOf({ state: window.history.state?.usr });
  if (!depth) return;
  await new Promise((resolve) => {
    window.addEventListener('popstate', resolve, { once: true });
    setTimeout(resolve, PATIENCE_MS);
    window.history.go(-depth);
  });
}
