/** Every step starts at its first empty field, with the title in sight; it is read out from there, as messages are. */
export function focusFirstField(step: HTMLElement | null) {
  const fields = Array.from(step?.querySelectorAll('input:not([hidden])') ?? []) as HTMLInputElement[];
  const start =
    fields.find(({ value }) => !value) ??
    fields[0] ??
    step?.querySelector<HTMLElement>('button, [role=button]');
  start?.focus({ preventScroll: true });
  document.documentElement.scrollTop = 0;
}
