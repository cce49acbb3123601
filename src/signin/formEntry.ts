import type { Location } from 'react-router';
import type { LoginStep } from './steps';

/**
 * State of the sign-in form's history entries. Each step has its own entry, so that Back opens the previous
 * step.
 */
export interface FormEntry {
  /** the visitor typed the company's id, and may want to correct it */
  isChosen?: boolean;
  /** step that this entry shows; undefined for the company's first step */
  step?: LoginStep;
  /** view that the step shows, such as "help" in the step "totp"; undefined for the step's first view */
  view?: string;
  /** number of history entries between this one and the sign-in form's first entry */
  depth?: number;
  /** `location.key` of the sign-in form's first history entry */
  visit?: string;
}

export const formEntryOf = ({ state }: Pick<Location, 'state'>) => (state ?? {}) as FormEntry;

export const nextEntry = (location: Location, step: LoginStep, view?: string): FormEntry => {
  const { depth = 0, visit = location.key, isChosen } = formEntryOf(location);
  return { isChosen, step, view, depth: depth + 1, visit };
};

/** Longest wait for the browser to go back before the sign-in continues. */
const PATIENCE_MS = 1000;

/** Goes back to the sign-in form's first history entry, so that the next page can replace that entry. */
export async function leaveSteps() {
  const { depth } = formEntryOf({ state: window.history.state?.usr });
  if (!depth) return;
  await new Promise((resolve) => {
    window.addEventListener('popstate', resolve, { once: true });
    setTimeout(resolve, PATIENCE_MS);
    window.history.go(-depth);
  });
}
