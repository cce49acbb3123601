/** Focuses the first empty field of a new step, and scrolls to the top so that the title is visible. */
export function focusFirstField(step: HTMLElement | null) {
  const fields = Array.from(step?.querySelectorAll('input:not([hidden])') ?? []) as HTMLInputElement[];
  const start =
    fields.find(({ value }) => !value) ??
    fields[0] ??
    step?.querySelector<HTMLElement>('button, [role=button]');
  start?.focus({ preventScroll: true });
  document.documentElement.scrollTop = 0;
}
