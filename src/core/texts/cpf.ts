/** The check digit that follows these digits in a taxpayer's number. */
function checkDigit(digits: string): number {
  const sum = Array.from(digits).reduce(
    (total, digit, at) => total + Number(digit) * (digits.length + 1 - at),
    0,
  );
  const rest = 11 - (sum % 11);
  return rest > 9 ? 0 : rest;
}

/** Whether a Brazilian taxpayer's number is valid, with or without punctuation. */
export function isValidCpf(text: string): boolean {
  const digits = text.replace(/\D/g, '');
  if (digits.length !== 11 || /^(.)\1*$/.test(digits)) return false;
  return [9, 10].every((length) => checkDigit(digits.slice(0, length)) === Number(digits[length]));
}
