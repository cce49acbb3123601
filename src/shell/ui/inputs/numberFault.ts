/** Stricter than the browser's number fields, which also accept "2e5". */
const NUMBER = /^-?\d*\.?\d+$/;

export interface NumberLimits {
  min?: number;
  max?: number;
  /** key of the message's text for numbers above the maximum */
  tooLarge?: string;
  /** greatest number of digits */
  maxLength?: number;
  /** true if the number must have no decimals */
  isWhole?: boolean;
}

/**
 * Key of the text that explains a number's error; undefined for valid and empty values. The texts contain
 * placeholders for the limits, such as "{{max}}".
 */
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

/**
 * Text of a number field. Browsers report an empty value for invalid text such as "5-"; this returns "NaN"
 * instead.
 */
export const typedNumber = ({ value, validity }: HTMLInputElement) => (validity.badInput ? 'NaN' : value);
