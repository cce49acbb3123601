/**
 * The types that administrators can choose for a field, each with the translation key of its name. The
 * service knows further types.
 */
export const FIELD_TYPES: Partial<Record<number, string>> = {
  1: 'vyx.admin.AttributeForm.Text',
  2: 'vyx.admin.AttributeForm.Number',
  3: 'vyx.admin.AttributeForm.Decimal',
  4: 'vyx.admin.AttributeForm.Date',
  6: 'vyx.admin.AttributeForm.Select',
};

export const FIELD_TYPE_OPTIONS = Object.entries(FIELD_TYPES).map(([id, label = '']) => ({
  value: Number(id),
  label,
}));
