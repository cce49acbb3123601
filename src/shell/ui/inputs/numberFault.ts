/** As people write a number; a browser's number field takes "2e5", too. */
const NUMBER = /^-?\d*\.?\d+$/;

export interface NumberLimits {
  min?: number;
  max?: number;
  /** key of what is said of larger numbers */
  tooLarge?: string;
  /** digits */
  maxLength?: number;
  /** takes no decimals */
  isWhole?: boolean;
}

/** What is wrong with a number by the limits of its field, as a key. The texts name the limit, as in "{{max}}". */
export function numberFault(value: unknown, limits: NumberLimits): string | undefined {
  if (value === undefined || value === null || value === '') return;
  const { min = -Infinity, max = Infinity, maxLength = Infinity } = limits;
  if (!NUMBER.test(String(value))) return 'vyx.ui.numberneeded';
  if (limits.isWhole && !Number.isInteger(Number(value))) return 'vyx.ui.wholenumberneeded';
  if (Number(value) < min) return 'vyx.admin.FormEngine.NumberTooSmall';
  if (Number(value) > max) return limits.tooLarge ?? 'vyx.admin.FormEngine.NumberTooLarge';
  const digits = String(value).replace(/\D/g, '').length;
  return digits > maxLength ? 'vyx.admin.FormEngine.TooManyDigits' : undefined;
}

/** The text in a number field. Browsers say that it is empty while it is no number, such as "5-": it is "NaN" then. */
export const typedNumber = ({ value, validity }: HTMLInputElement) => (validity.badInput ? 'NaN' : value);

/** The first number field that is marked as wrong, or would be once it is left. */
export function findWrongNumber(within: Element | null): HTMLInputElement | undefined {
  const inputs = [...(within?.querySelectorAll<HTMLInputElement>('.InputNumber input') ?? [])];
  return inputs.find((input) => input.validity.badInput || input.hasAttribute('aria-invalid'));
}
