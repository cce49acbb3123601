const CHECKED = ':is(.InputNumber input, [type="date"], [type="time"], [type="datetime-local"])';

/** The first number, date or time field that has an error, even if the error isn't shown yet. */
export function findWrongEntry(within: Element | null): HTMLInputElement | undefined {
  const inputs = [...(within?.querySelectorAll<HTMLInputElement>(CHECKED) ?? [])];
  return inputs.find((input) => input.validity.badInput || input.hasAttribute('aria-invalid'));
}
