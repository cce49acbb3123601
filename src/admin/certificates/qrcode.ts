import { SMALL_SWITCH } from '../kit/form/elements';
/** Default position of the QR code that leads to the certificate's public page. */
export const TOP_RIGHT = 2;

/** Settings of the switch for the QR code, without its texts. */
export const qrcodeSwitch = {
  ...SMALL_SWITCH,
  name: 'enable_qrcode',
} as const;

/** Settings of the field for the QR code's position, without its texts. */
export const qrcodePlace = {
  type: 'Select' as const,
  name: 'qrcode_position_id' as const,
  prerequisites: [{ field: 'enable_qrcode' as const, value: true }],
  gridSize: 50,
};

/** Options for the position. The labels must be in the order of the positions' ids. */
export const qrcodePlaces = (labels: string[]) => labels.map((label, index) => ({ value: index + 1, label }));
