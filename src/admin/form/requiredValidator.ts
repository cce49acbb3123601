function isMissing(value: unknown) {
  if (typeof value === 'string') return value.trim() === '';
  if (Array.isArray(value)) return value.length === 0;
  return !value && typeof value !== 'number';
}

/** The key of what is wrong; any number is a value, 0 included. */
export const requiredValidator = (value: unknown) =>
  isMissing(value) ? 'vyx.admin.FormEngine.MessageAlertRequired' : undefined;
