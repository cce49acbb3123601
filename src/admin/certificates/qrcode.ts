/** The usual place of the code that leads to the certificate's public page. */
export const TOP_RIGHT = 2;

/** The switch for the code, beside its texts. */
export const qrcodeSwitch = {
  type: 'ToggleSwitch',
  size: 'xs',
  orientation: 'left',
  name: 'enable_qrcode',
} as const;

/** The field for its place, beside its texts. */
export const qrcodePlace = {
  type: 'Select' as const,
  name: 'qrcode_position_id' as const,
  prerequisites: [{ field: 'enable_qrcode' as const, value: true }],
  gridSize: 50,
};

/** The places by their texts' keys, which stand in the order of their ids. */
export const qrcodePlaces = (labels: string[]) => labels.map((label, index) => ({ value: index + 1, label }));
