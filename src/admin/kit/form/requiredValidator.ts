function isMissing(value: unknown) {
  if (typeof value === 'string') return value.trim() === '';
  if (Array.isArray(value)) return value.length === 0;
  return !value && typeof value !== 'number';
}

/** Returns the translation key of an error for a missing value; 0 counts as a value. */
export const requiredValidator = (value: unknown) =>
  isMissing(value) ? 'vyx.admin.FormEngine.MessageAlertRequired' : undefined;
